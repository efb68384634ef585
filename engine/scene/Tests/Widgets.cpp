/*
 * Builds small sets of widgets, drives them with frames and pointer calls, and checks what they
 * report or draw. Widgets come either from EmptyWorld, which puts them on new objects, or from
 * template texts registered with TestContent. What is on the stage is judged by a DrawList: its
 * quads, its corners or the sum of their areas. Drawn runs a frame before it draws, so looking at
 * the stage also moves time on.
 */
#include "engine/core/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Tests/Helpers.h"
#include "engine/scene/Widgets/Bar.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"
#include "engine/scene/Widgets/Particles.h"
#include "engine/scene/Widgets/PictureButton.h"
#include "engine/scene/Widgets/Shade.h"
#include "engine/scene/Widgets/Toggle.h"

namespace {
void UsePictures() { LoadPictures(OTTILIE_SOURCE "/build/content/pictures"); }

struct EmptyWorld {
    EmptyWorld() {
        World::DestroyAll();
        UsePictures();
    }
    ~EmptyWorld() { World::DestroyAll(); }
    template <class T> Ref<T> Make(Vec2 size, Ref<Object> parent = {}) {
        auto object = Create("thing", parent);
        object->SetSize(size);
        return object->Add<T>();
    }
};
DrawList Drawn() {
    RunFrames(1);
    DrawList list;
    Stage::Draw(list);
    return list;
}
// Multiplies the sides between the first and third corner of each four, which is right for upright
// quads only. Overlaps count twice.
float Area(const DrawList& list) {
    float sum = 0;
    for (size_t i = 0; i < list.Corners().size(); i += 4) {
        auto &low = list.Corners()[i], &high = list.Corners()[i + 2];
        sum += (high.X - low.X) * (high.Y - low.Y);
    }
    return sum;
}
} // namespace

TEST_CASE("a label fits its rectangle to the text, or the text to its rectangle") {
    EmptyWorld world;
    auto label = world.Make<Label>({200, 50});
    label->SetText("Rosewood Lipstick of the Spring Gala");
    CHECK(label->Block().W > 200);
    for (const char* how : {"shrink='true'", "wrap='true' shrink='true'"}) {
        TestContent content;
        content.Template("fits",
                         std::string("<object size='200 50'><Label text='A long name to read' ") + how + "/></object>");
        content.Template("grows", "<object size='10 10'><Label text='A long name to read' fit='Width'/></object>");
        auto fits = Instantiate<Label>("fits");
        CHECK(fits->Block().W <= 200.5f);
        CHECK(fits->Block().H <= 50);
        auto grows = Instantiate<Label>("grows");
        // Fit by width leaves the height of 10 alone, and without a margin the object is exactly
        // as wide as the text.
        CHECK(grows->GetObject().Size() == Vec2{grows->Block().W, 10});
    }
}

TEST_CASE("wrapped lines end with a sentence, or are about equally long") {
    EmptyWorld world;
    world.Make<Label>({1, 1})->Block(); // reads the fonts
    TestContent content;
    auto second = [&](const std::string& text) { // begins with this character
        content.Template("wrapped",
                         "<object size='540 200'><Label text='" + text + "' size='60' wrap='true'/></object>");
        auto& wrapped = Instantiate<Label>("wrapped")->Block();
        CHECK(wrapped.Lines == 2);
        return std::ranges::find(wrapped.Glyphs, 1, &TextBlock::Glyph::Line)->Index;
    };
    // Three words with their blanks take 12 characters, so the lines hold three and three words
    // instead of four and two.
    CHECK(second("one one one one one one") == 12); // four words would fit
    // The full stop is character 15 and the blank 16. Uneven lines are accepted here because the
    // first one ends a sentence.
    CHECK(second("one one one one. two two") == 17);
}

TEST_CASE("a button shows its state and gives its labels their look") {
    EmptyWorld world;
    auto button = world.Make<PictureButton>({400, 98});
    auto label = world.Make<Label>({}, &button->GetObject());
    button->SetLook("button-mint");
    // The label has no style of its own, so it shows the one the button hands down.
    CHECK(label->Style().Name == "button-mint");
    int clicks = 0;
    Owner ear;
    ear.Listen(button->Clicked, [&] { clicks++; });

    RunFrames(1);
    float before = label->GetObject().WorldPosition().Y;
    Pointer::Press({0, 0});
    auto pressed = Drawn();
    Pointer::Release();
    CHECK(clicks == 1);
    Pointer::Tap({0, 0}); // a second tap while it springs back
    RunFrames(60);
    CHECK(button->GetObject().Scale() == Vec2{1, 1});
    CHECK(label->GetObject().WorldPosition().Y == before);

    button->SetInteractable(false);
    CHECK(label->Style().Name == "button-off");
    Pointer::Tap({0, 0});
    // The press and the second tap make two. The tap on the disabled button must not count.
    CHECK(clicks == 2);

    button->SetInteractable(true);
    LogCatcher log;
    button->SetLook("button-teal");
    CHECK(log.Count("button-teal") == 1);
}

TEST_CASE("a switch that is turned back while its knob slides stays back") { // the player refuses a permission
    struct Seen : Toggle {
        void MoveKnob(float to) override { Knob = to; }
        float Knob = 0;
    };
    EmptyWorld world;
    auto toggle = world.Make<Seen>({200, 100});
    Owner ear;
    // Turns the switch back from within its own event. The frames that follow give a leftover
    // slide time to show up in Knob.
    ear.Listen(toggle->Switched, [&](bool) { toggle->SetOn(false); });
    toggle->Tapped();
    RunFrames(20);
    CHECK(toggle->Knob == 0);
}

TEST_CASE("a slider follows the finger in its steps") {
    TestContent content;
    content.Template("days", "<object size='500 100'><Slider from='1' to='5' step='1'/></object>");
    auto slider = Instantiate<Slider>("days");
    RunFrames(1);
    std::vector<float> values;
    Owner ear;
    ear.Listen(slider->Moved, [&](float value) { values.push_back(value); });
    Pointer::Press({-200, 0});
    for (float x : {-150.f, 0.f, 20.f, 400.f}) Pointer::Move({x, 0});
    Pointer::Release();
    // 0 is the middle and gives 3, 20 is still nearest to 3 and fires nothing, and 400 lies beyond
    // the right end at 250 and stops at 5.
    CHECK(values == std::vector<float>{2, 3, 5});
}

TEST_CASE("a dark layer leaves its window open, wherever that is") {
    EmptyWorld world;
    auto window = Create("window");
    window->SetSize({80, 80});
    auto dark = world.Make<DarkLayer>({1000, 1000});
    CHECK(Area(Drawn()) == doctest::Approx(1e6));
    dark->SetWindow(window);
    // The layer reaches from -500 to 500. The window lies inside it, then across its left edge
    // from -520 to -440, then outside.
    for (Vec2 at : {Vec2{0, 0}, Vec2{-480, 300}, Vec2{2000, 0}}) {
        window->SetPosition(at);
        CHECK(Area(Drawn()) == doctest::Approx(1e6)); // the frame of the window included
    }
    Destroy(window);
    CHECK(Drawn().Quads() == 1);
}

TEST_CASE("particles fly, repeat with the seed and end") {
    TestContent content;
    UsePictures();
    content.Template("burst", "<object><Particles pictures='spark' count='5' rate='60' duration='0.5' life='0.2 0.4' "
                              "speed='10 20'/></object>");
    std::vector<float> places[2];
    for (auto& run : places) {
        // The seed is set before the burst exists, so both runs get the same random numbers from
        // the start.
        Random::SetSeed(3);
        auto burst = Instantiate<Particles>("burst");
        CHECK(Drawn().Quads() >= 5);
        for (const auto& corner : Drawn().Corners()) run.push_back(corner.X);
        RunFrames(60);
        CHECK(Drawn().Quads() == 0);
        CHECK(!burst->Playing());
        Destroy(burst);
    }
    CHECK(places[0] == places[1]);
}
