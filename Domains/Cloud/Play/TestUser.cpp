// Whether the cloud has a game of some player. Others' games are read with the server's own key alone.
#include "Domains/Data/Player/IFireStoreService.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "engine/core/Log.h"
#include "platform/cloud/CloudClient.h"
#include "platform/network/Http.h"
#include "tools/play/Commands.h"

static Task<bool> HasGame(std::string player) {
    auto* server = dynamic_cast<CloudClient*>(&*Inject<ICloud>());
    if (!server) {
        // Without a server, the only copy is on this device.
        if (player != Inject<IPlayerIdentify>()->PlayerId()) co_return false;
        co_return (co_await Inject<IFireStoreService>()->LoadUserData()).Kind != CloudCopy::Answer::None;
    }
    auto* key = std::getenv("OTTILIE_CLOUD_KEY");
    if (!key) throw PlayFault("OTTILIE_CLOUD_KEY has to hold the server's master.key");
    auto where = PercentEncoded("{\"player\":" + ToJson(player) + "}");
    auto reply =
        co_await AskServer({.Url = server->Address() + "/classes/Game?keys=version&where=" + where,
                            .Headers = {"X-Parse-Application-Id: ottilie", std::string("X-Parse-Master-Key: ") + key}});
    if (!reply.IsGood()) throw PlayFault("the cloud: " + reply.Problem());
    JsonDocument answer(reply.Body);
    auto games = answer.Root().Member("results");
    co_return games && games->begin() != games->end();
}

static Task<> TestUserData(std::string player) {
    LogInfo("Testing user data for user: " + player, "PlayerCheatHandler");
    std::string result = co_await HasGame(player) ? "data exists" : "no data";
    LogInfo("Testing result for  user: " + player + ": " + result, "PlayerCheatHandler");
    Answer(player + ": " + result);
}

static PlayCommand testUser("testuser", "[ID]: whether the cloud has a game of that player, or of this one",
                            [](PlayWords& words) -> PlayStep {
                                auto player = words.HasMore() ? words.Word() : Inject<IPlayerIdentify>()->PlayerId();
                                return [test = TestUserData(player)](float) {
                                    if (test.Done()) test.State()->Rethrow();
                                    return test.Done();
                                };
                            });
