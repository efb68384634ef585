#include "engine/scene/Scenes.h"
#include "engine/scene/Tests/Helpers.h"

namespace {
std::string steps;
struct Speaks : Component {
    void Created() override {
        steps += "+" + GetObject().Name;
        if (GetObject().Name == "two") ::Create("made by two");
    }
    void Destroyed() override { steps += "-" + GetObject().Name; }
};
COMPONENT(Speaks)
} // namespace

TEST_CASE("a scene change destroys the whole old scene before it creates anything new") {
    TestContent content;
    LogCatcher errors;
    content.Scene("One", "<object name='one'><Speaks/></object>");
    content.Scene("Two", "<object name='two'><Speaks/><use template='part'/></object>");
    content.Scene("Bad", "<object name='bad'><Speaks>");
    content.Template("part", "<object/>");
    steps = "";
    Scenes::Enter("One");
    CHECK(steps.empty());
    RunFrames(1);
    auto loose = Create("loose"), kept = Create("kept");
    Scenes::Keep(kept);
    std::vector<float> progress;
    Scenes::Prepare("Two", [&](float part) { progress.push_back(part); }).Forget();
    RunFrames(3);
    CHECK(progress.back() == 1);
    Scenes::Enter("Two");
    RunFrames(1);
    CHECK(steps == "+one-one+two");
    CHECK(Scenes::Current() == "Two");
    CHECK(!loose);
    CHECK(kept);
    CHECK(Scenes::Root()->Find("made by two"));

    Scenes::Enter("Bad"); // the old scene stays
    RunFrames(1);
    CHECK(errors.Count("Bad.xml:1"));
    CHECK(Scenes::Current() == "Two");
    CHECK(Scenes::Root());
}
