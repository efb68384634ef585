#include "engine/draw/DrawList.h"
#include "engine/scene/Button.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/ScrollView.h"
#include "engine/scene/Tests/Helpers.h"

namespace {
std::string drawn;
struct Mark : Drawable {
    void Draw(DrawList& list, const DrawContext& context) override {
        drawn += GetObject().Name;
        if (list.CurrentClip().Cuts()) drawn += "|";
        if (context.Alpha < 1) drawn += "~";
    }
};
COMPONENT(Mark)

std::string Drawn() {
    DrawList list;
    drawn = "";
    RunFrames(1);
    Stage::Draw(list);
    return drawn;
}

struct Drags : Touchable {
    std::string Log;
    void Pressed(const Touch&) override { Log += "p"; }
    void Dragged(const Touch&) override { Log += "d"; }
    void Released(const Touch&) override { Log += "r"; }
    void Cancelled() override { Log += "c"; }
    void Tapped() override { Log += "t"; }
    void LongPressed() override { Log += "l"; }
    bool TakesLongPress() const override { return true; }
};
COMPONENT(Drags)
} // namespace

TEST_CASE("one drawing order: layer, order, place in the tree; clips and alpha go down") {
    TestContent content;
    SetSortLayers({"Default", "Overlay"});
    content.Template("t", R"(<object name="t">
        <object name="a"><Mark/>
            <object name="b" layer="Overlay" order="-5"><Mark/></object>
            <object name="c" order="3"><Mark/><object name="d"><Mark/></object></object>
        </object>
        <object name="e" alpha="0.5" clip="true"><Mark/>
            <object name="f"><Mark/></object>
            <object name="g" order="3"><Mark/></object>
        </object>
        <object name="h" active="false"><Mark/></object>
        <object name="i" alpha="0"><object name="j"><Mark/></object></object>
    </object>)");
    auto t = Instantiate("t");
    CHECK(Drawn() == "ae|~f|~cdg~b");
    t->Find("c")->SetSorting(Sort{SortLayer("Overlay"), 1});
    t->Find("a")->MoveToLast();
    CHECK(Drawn() == "e|~f|~ag~bcd");
    t->Find("c")->SetSorting({});
    CHECK(Drawn() == "e|~f|~acdg~b");
    SetSortLayers({"Default"});
}

TEST_CASE("a canvas covers the whole screen in interface units, whatever its shape") {
    TestContent content;
    auto canvas = Create("canvas");
    canvas->Add<Canvas>();
    const std::pair<Vec2, Vec2> cases[] = {
        {{1080, 1920}, {1440, 2560}}, {{900, 2100}, {1440, 3360}}, {{900, 1200}, {1920, 2560}}};
    for (auto [pixels, units] : cases) {
        Screen::Resize(int(pixels.X), int(pixels.Y));
        CHECK(canvas->Size().X == doctest::Approx(units.X));
        CHECK(canvas->Size().Y == doctest::Approx(units.Y));
    }
    Screen::Resize(1080, 1920);
    Screen::Look({3, 1}, 2);
    CHECK(canvas->Size().Y == doctest::Approx(2560));
    CHECK(canvas->WorldArea().H == doctest::Approx(5));
    CHECK(canvas->WorldPosition() == Vec2{3, 1});
    Screen::Look({});
}

TEST_CASE("touches reach the foremost thing that takes them") {
    TestContent content;
    content.Template("t", R"(<object name="t">
        <object name="back" size="4 4"><Button/></object>
        <object name="front" size="2 2"><TouchBlocker/></object>
    </object>)");
    auto t = Instantiate("t");
    auto front = t->Find("front"), back = t->Find("back");
    int clicks = 0;
    t->Listen(back->Get<Button>()->Clicked, [&] { ++clicks; });
    auto tap = [&](Vec2 at) {
        RunFrames(1);
        clicks = 0;
        Pointer::Tap(at);
        return clicks;
    };
    CHECK(tap({1.5f, 0}) == 1);
    CHECK(tap({0, 0}) == 0);
    CHECK(!Pointer::Tap(back));
    front->SetTouchable(false); // lets touches through
    CHECK(tap({0, 0}) == 1);
    front->SetTouchable(true);
    back->SetSorting(Sort{0, 1}); // lifted over it
    CHECK(tap({0, 0}) == 1);
    back->SetAlpha(0); // invisible things still take touches
    CHECK(tap({0, 0}) == 1);
    t->SetInteractable(false);
    CHECK(tap({0, 0}) == 0);
    CHECK(Pointer::OverInterface());
    t->SetInteractable(true);
    back->Get<Button>()->SetInteractable(false);
    CHECK(tap({0, 0}) == 0);
    back->SetActive(false);
    front->SetActive(false);
    RunFrames(1);
    CHECK(!Pointer::OverInterface());
}

TEST_CASE("press, drag, release, long press and cancel") {
    TestContent content;
    content.Template("t", "<object size='2 2'><Drags/></object>");
    auto t = Instantiate<Drags>("t");
    RunFrames(1);
    auto after = [&](auto act) {
        t->Log = "";
        act();
        return t->Log;
    };
    CHECK(after([] { Pointer::Tap(Vec2{}); }) == "prt");
    Pointer::Press({});
    CHECK(after([] { Pointer::Move({0.05f, 0}); }) == ""); // a trembling finger
    CHECK(after([] { Pointer::Move({0.5f, 0}); }) == "d");
    CHECK(after([] { Pointer::Move({1.5f, 0}); }) == "d");
    CHECK(after([] { Pointer::Release(); }) == "r"); // let go outside
    CHECK(after([] {
              Pointer::Press({});
              RunFrames(40);
              Pointer::Release();
          }) == "plr");
    CHECK(after([] {
              Pointer::Press({});
              Pointer::Cancel();
          }) == "pc");
    Pointer::Press({});
    CHECK(Pointer::WentDown());
    Destroy(t);
    RunFrames(1);
    Pointer::Release();
    CHECK(!Pointer::WentDown());
    CHECK(Pointer::WentUp());
}

TEST_CASE("a scroll view takes over a drag from its buttons, glides on, stops at its end") {
    TestContent content;
    content.Template("t", R"(<object size="4 4"><ScrollView content="list"/>
        <object name="list" size="4 12" anchor="0.5 1" pivot="0.5 1">
            <object name="button" size="4 12"><Button/></object>
        </object>
    </object>)");
    auto view = Instantiate<ScrollView>("t");
    auto button = view->GetObject().Find<Button>("button");
    int clicks = 0;
    button->Listen(button->Clicked, [&] { ++clicks; });
    RunFrames(1);
    Pointer::Tap(Vec2{});
    CHECK(clicks == 1);
    Pointer::Press({0, -1});
    for (int i = 1; i <= 10; ++i) {
        Pointer::Move({0, -1 + float(i) * 0.2f});
        RunFrames(1);
    }
    CHECK(view->Part() == doctest::Approx(2 / 8.f));
    CHECK(!button->IsPressed());
    Pointer::Release();
    CHECK(clicks == 1);
    RunFrames(10);
    CHECK(view->Part() > 0.3f);
    RunFrames(300);
    CHECK(view->Part() == doctest::Approx(1).epsilon(0.01));
    view->SetPart(1.1f); // springs back
    CHECK(view->Part() == doctest::Approx(1.1));
    RunFrames(60);
    CHECK(view->Part() == doctest::Approx(1).epsilon(0.01));
}

TEST_CASE("a row with a step rests only where its parts begin, its last one too") {
    TestContent content;
    content.Template("t", R"(<object size="4 4"><ScrollView content="row" horizontal="true" step="1"/>
        <object name="row" size="9.5 4" anchor="0 0.5" pivot="0 0.5"/>
    </object>)");
    auto view = Instantiate<ScrollView>("t");
    auto row = view->GetObject().Find("row");
    auto flick = [&](float way, int frames) {
        Pointer::Press({0, 0});
        for (int i = 1; i <= frames; ++i) {
            Pointer::Move({way * float(i) / float(frames), 0});
            RunFrames(1);
        }
        Pointer::Release();
        RunFrames(240);
        return -2 - row->AreaInParent().X; // how much has gone by
    };
    RunFrames(1);
    CHECK(flick(-0.3f, 60) == doctest::Approx(0).epsilon(0.001));
    CHECK(flick(-1.6f, 90) == doctest::Approx(2).epsilon(0.001));
    CHECK(flick(-3, 4) == doctest::Approx(6).epsilon(0.001));
    CHECK(flick(0.7f, 60) == doctest::Approx(5).epsilon(0.001));
}
