/*
 * Tests movement over time: panels that open and close, named motions, and tweens that are grouped
 * by a key. Pass() advances the frames, so the tests check positions and states at chosen moments
 * instead of waiting for a clock. Several cases interrupt a movement halfway, because what is left
 * behind then matters most.
 */
#include "Domains/Core/TweenManager.h"
#include "Domains/Data/Widgets/UIPanel.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Tests/Helpers.h"

// Runs 60 frames per second of time. Rounding keeps a product just below a whole number from
// losing a frame.
static void Pass(float seconds) { RunFrames(int(std::lround(seconds * 60))); }

TEST_CASE("a panel moves in from its side, rests in its place and moves out") {
    TestContent content;
    // The panel rests at (10, 20) and starts one whole screen away: 10 - 1440 = -1430 on the left,
    // 20 + 2560 = 2580 at the top.
    struct {
        const char* Side;
        Vec2 Outside;
    } cases[] = {{"FromTheLeft", {-1430, 20}},
                 {"FromTheRight", {1450, 20}},
                 {"FromTheTop", {10, 2580}},
                 {"FromTheBottom", {10, -2540}}};
    auto screen = Create("screen");
    screen->SetSize({1440, 2560});
    for (auto& c : cases) {
        content.Template("panel", "<object pos='10 20' size='800 300' active='false'><UIPanel openingType='" +
                                      std::string(c.Side) + "' closingType='" + c.Side + "'/></object>");
        auto panel = Instantiate<UIPanel>("panel", screen);
        auto& object = panel->GetObject();
        panel->Open();
        // Checked before any frame runs, so the panel cannot flash up in its resting place.
        CHECK(object.Position() == c.Outside);
        Pass(0.6f);
        CHECK(object.Position() == Vec2{10, 20});
        panel->Close();
        // Closing takes between 0.2 and 0.3 seconds. The panel must stay active until it is
        // outside, or the movement would not be seen.
        Pass(0.2f);
        CHECK(object.Active());
        Pass(0.1f);
        CHECK(!object.Active());
        CHECK(object.Position() == c.Outside);
    }
}

TEST_CASE("a panel that is opened while it closes stays open and visible") {
    TestContent content;
    content.Template("panel", "<object size='800 300'><UIPanel closingType='Fade'/></object>");
    auto panel = Instantiate<UIPanel>("panel");
    panel->Close();
    Pass(0.1f);
    panel->Open();
    // Long enough for the end of the interrupted closing to show up, if it still hid the panel.
    Pass(1);
    CHECK(panel->GetObject().Active());
    CHECK(panel->GetObject().Alpha() == 1);
    CHECK(panel->GetObject().Position() == Vec2{});
}

TEST_CASE("named motions begin and end where the object rests") {
    TestContent content;
    content.Template("motions", R"(<object><Motions>
        <motion name="down"> <curve set="scale" keys="0.1:0.5" ease="Linear"/> </motion>
        <motion name="up"> <curve set="scale" keys="0.1:1" ease="Linear"/> <curve set="x" keys="0:10 0.1:0"/> </motion>
    </Motions></object>)");
    auto thing = Create("thing");
    // Scale 2 and x = 5 differ from the defaults, which shows that the curves are relative to the
    // object: a key of 0.5 means scale 1, and an x of 10 means 15.
    thing->SetScale(2);
    thing->SetPosition({5, 0});
    Owner player;
    // If a motion took the half-finished state for the resting one, the errors would add up over
    // the three rounds.
    for (int i = 0; i < 3; i++) { // each animation interrupts the last
        player.Play(Motion("down", thing));
        Pass(0.05f);
        player.Play(Motion("up", thing));
        // Applies the first keys at once, without letting a frame pass.
        BeginTweens();
        CHECK(thing->Position().X == 15);
        Pass(0.05f);
    }
    Pass(0.2f);
    CHECK(thing->Scale() == Vec2{2, 2});
    CHECK(thing->Position().X == 5);
    // The last argument delays the motion: nothing changes for 0.2 seconds, then the scale falls
    // from 2 to 1.
    player.Play(Motion("down", thing, 0.2f));
    Pass(0.2f);
    CHECK(thing->Scale().X == doctest::Approx(2));
    Pass(0.2f);
    CHECK(thing->Scale().X == doctest::Approx(1));
}

TEST_CASE("all movements with the same key stop together, where they are or at their end") {
    Services services;
    auto& tweens = services.Add<TweenManager, ITweenManager>();
    services.Start();
    auto view = std::make_unique<Owner>();
    std::string done;
    // Each tween adds its letter when it is done, so the text records which ones ended and in what
    // order.
    auto play = [&](const char* name, float seconds) {
        return view->Play(Tween().Wait(seconds).OnDone([&done, name] { done += name; }));
    };
    tweens.RegisterTween(view.get(), play("a", 1));
    tweens.RegisterTween(view.get(), play("b", 0.1f));
    tweens.RegisterTween("shared", play("c", 1));
    tweens.RegisterDelayedCall(view.get(), 1, [&] { done += "d"; });
    tweens.RegisterTween("shared", {}); // does nothing
    Pass(0.2f);
    CHECK(done == "b");
    // True brings the remaining tweens to their end, so "a" and "d" are added. "b" has already
    // ended and is not called again.
    tweens.KillTweensFor(view.get(), true);
    CHECK(done == "bad");
    CHECK(!tweens.IsKeyRegistered(view.get()));
    CHECK(tweens.IsKeyRegistered("shared"));
    // These are stopped where they are, so "c" never appears.
    tweens.ClearAllTweens();
    CHECK(!tweens.IsKeyRegistered("shared"));
    tweens.RegisterDelayedCall(view.get(), 0.1f, [&] { done += "never"; });
    // The delayed call ends with its owner, although its time had not yet come.
    view.reset();
    Pass(2);
    CHECK(done == "bad");
}
