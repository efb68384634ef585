#include "platform/cloud/CloudClient.h"
#include "platform/network/Tests/LoopbackServer.h"

TEST_CASE("if a server refuses a new session, the client tries only once more") {
    LoopbackServer server([](const LoopbackServer::Visitor& visitor) {
        if (visitor.Path() == "users") visitor.Answer(R"({"objectId":"somebody","sessionToken":"fresh"})");
        else visitor.Answer(R"({"code":209,"error":"Invalid session token"})", "400 Bad Request");
    });
    CloudClient cloud(server.Address());
    REQUIRE(cloud.SignIn("secret"));
    ICloud::Texts values;
    CHECK(cloud.LoadValues(values) == ICloud::Answer::Failed);
    CHECK(server.Asked() == std::vector<std::string>{"POST users", "GET config", "POST users", "GET config"});
}
