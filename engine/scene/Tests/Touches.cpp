#include "engine/draw/DrawList.h"
#include "engine/scene/Button.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/ScrollView.h"
#include "engine/scene/Tests/Helpers.h"
#include "engine/scene/Widgets/TextField.h"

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
    CHECK(Drawn() == "ae|~f|~g|~cdb");
    t->Find("c")->SetSorting(Sort{SortLayer("Overlay"), 1});
    t->Find("a")->MoveToLast();
    CHECK(Drawn() == "e|~f|~g|~abcd");
    t->Find("c")->SetSorting({});
    CHECK(Drawn() == "e|~f|~g|~acdb");
    SetSortLayers({"Default"});
}

TEST_CASE("orders inside a whole don't count outside it, and only lifted objects leave it") {
    TestContent content;
    SetSortLayers({"Default", "Overlay"});
    content.Template("t", R"(<object name="t">
        <object name="a" order="7"><Mark/></object>
        <object name="popup" order="10" lifted="true"><object name="b" order="5"><Mark/></object><object name="c"><Mark/></object>
            <object name="list" clip="true"><object name="d" order="-1"><Mark/></object>
                <object name="e" whole="true"><object name="f" order="9"><Mark/></object></object>
                <object name="g"><Mark/></object>
            </object>
        </object>
        <object name="h" order="11"><Mark/></object>
    </object>)");
    auto t = Instantiate("t");
    CHECK(Drawn() == "acd|f|g|bh");
    t->Find("e")->SetSorting(Sort{SortLayer("Overlay"), 0, true}); // a lesson shows it
    CHECK(Drawn() == "acd|g|bhf");
    t->Find("list")->SetHidden(true);
    CHECK(Drawn() == "acbh");
    SetSortLayers({"Default"});
}

TEST_CASE("objects that are scrolled away aren't drawn") {
    TestContent content;
    auto view = Create("view");
    view->Add<Canvas>();
    auto list = Create("list", view);
    list->SetSize({1000, 400});
    list->SetClip(true);
    for (int i = 0; i < 100; ++i) {
        auto row = Create("r", list);
        row->SetSize({1000, 100});
        row->SetPosition({0, 150 - float(i) * 100});
        row->Add<Mark>();
    }
    CHECK(Drawn() == "r|r|r|r|r|"); // the fifth one's shadow could be seen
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
        RunFrames(20); // no double tap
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

TEST_CASE("a finger that just misses a button hits it, unless another button or a cover is there") {
    TestContent content;
    content.Template("t", R"(<object name="t"><Canvas/>
        <object name="panel" size="900 900"><TouchBlocker/></object>
        <object name="wide" pos="0 -130" size="300 60"><Button/></object>
        <object name="info" size="56 56"><Button/></object>
        <object name="buy" pos="110 0" size="130 130"><Button/></object>
        <object name="cover" pos="-60 0" size="40 200"><TouchBlocker/></object>
        <object name="not there yet" pos="-300 300" size="400 400" scale="0"><Button/></object>
        <object name="list" pos="300 -300" size="200 100" clip="true">
            <object name="scrolled away" pos="0 -70" size="60 60"><Button/></object>
        </object>
    </object>)");
    auto t = Instantiate("t");
    std::string clicked;
    for (auto& button : t->All<Button>())
        t->Listen(button->Clicked, [&, name = button->GetObject().Name] { clicked = name; });
    const std::pair<Vec2, std::string> cases[] = {
        {{0, 70}, "info"},  {{0, 80}, ""},      {{50, 0}, "buy"},    {{40, 35}, "info"}, {{-50, 0}, ""},
        {{0, -90}, "wide"}, {{110, 70}, "buy"}, {{0, -110}, "wide"}, {{-290, 300}, ""},  {{300, -330}, ""},
    };
    for (auto& [place, name] : cases) {
        CAPTURE(place.X);
        CAPTURE(place.Y);
        RunFrames(20);
        clicked = "";
        Pointer::Tap(t->ToWorld(place));
        CHECK(clicked == name);
    }
}

TEST_CASE("a list also scrolls if the finger or the mouse wheel is beside a small button in front of it") {
    TestContent content;
    content.Template("t", R"(<object name="t"><Canvas/>
        <object name="view" size="900 900"><ScrollView content="list"/><object name="list" size="900 1800"/></object>
        <object name="close" size="100 100"><Button/></object>
    </object>)");
    auto t = Instantiate("t");
    auto view = t->Find<ScrollView>("view");
    int closed = 0;
    t->Listen(t->Find<Button>("close")->Clicked, [&] { ++closed; });
    RunFrames(20); // the test before may have tapped here
    view->SetPart(0);
    Pointer::Press(t->ToWorld({0, -60}));
    Pointer::Move(t->ToWorld({0, 30}));
    Pointer::Release();
    CHECK(view->Part() == doctest::Approx(0.1f));
    CHECK(closed == 0);
    view->SetPart(0);
    Pointer::Move(t->ToWorld({0, -60}));
    Pointer::Wheel(t->ToWorld({0, 90}) - t->ToWorld({}));
    CHECK(view->Part() == doctest::Approx(0.1f));
    RunFrames(20);
    Pointer::Tap(t->ToWorld({0, -60}));
    CHECK(closed == 1);
}

TEST_CASE("the second of two quick taps doesn't reach what the first one has uncovered") {
    TestContent content;
    content.Template("t", R"(<object name="t">
        <object name="back" size="4 4"><Button/></object>
        <object name="front" size="2 2"><Button/></object>
    </object>)");
    auto t = Instantiate("t");
    auto front = t->Find("front"), back = t->Find("back");
    std::string clicks;
    t->Listen(back->Get<Button>()->Clicked, [&] { clicks += "b"; });
    t->Listen(front->Get<Button>()->Clicked, [&] { clicks += "f"; });
    RunFrames(20);
    Pointer::Tap(Vec2{});
    Pointer::Tap(Vec2{}); // the same object may be tapped twice
    CHECK(clicks == "ff");
    Destroy(front);
    RunFrames(5);
    Pointer::Tap(Vec2{});
    CHECK(clicks == "ff");
    Pointer::Tap(Vec2{1.5f, 0}); // elsewhere
    CHECK(clicks == "ffb");
    RunFrames(20);
    Pointer::Tap(Vec2{});
    CHECK(clicks == "ffbb");
}

TEST_CASE("what costs something waits until a quick finger has paused") {
    TestContent content;
    content.Template("t", R"(<object name="t">
        <object name="buy" size="2 2"><Button/><Deliberate/></object>
        <object name="close" pos="3 0" size="2 2"><Button/></object>
        <object name="collect" size="2 2" active="false"><Button/></object>
    </object>)");
    auto t = Instantiate("t");
    std::string clicks;
    for (auto& button : t->All<Button>())
        t->Listen(button->Clicked, [&, name = button->GetObject().Name] { clicks += name + " "; });
    Pointer::LockBriefly();
    for (int frames : {10, 30, 30, 10}) { // up to half a second between two taps
        RunFrames(frames);
        Pointer::Tap(Vec2{});
    }
    Pointer::Tap(Vec2{3, 0});
    CHECK(clicks == "close ");
    RunFrames(37);
    Pointer::Tap(Vec2{});
    CHECK(clicks == "close buy ");
    RunFrames(20);
    Pointer::Tap(Vec2{0.5f, 0}); // quick taps of a thumb are that far apart
    RunFrames(20);
    Pointer::Tap(Vec2{0.9f, 0});
    CHECK(clicks == "close buy ");

    t->Find("collect")->SetActive(true); // it covers the price until it is tapped
    RunFrames(37);
    Pointer::Tap(Vec2{0.5f, 0});
    Destroy(t->Find("collect"));
    for (int frames : {30, 30, 37}) {
        CHECK(clicks == "close buy collect ");
        RunFrames(frames);
        Pointer::Tap(Vec2{});
    }
    CHECK(clicks == "close buy collect buy ");
    Pointer::Tap(Vec2{3, 0});
    Pointer::Tap(Vec2{});
    CHECK(clicks == "close buy collect buy close buy "); // players chose something else in between
}

TEST_CASE("quick players buy one thing after the other, even if each disappears") {
    TestContent content;
    content.Template("t", R"(<object>
        <object name="first" size="0.7 2"><Button/><Deliberate/></object>
        <object name="second" pos="0.8 0" size="0.7 2"><Button/><Deliberate/></object>
    </object>)");
    auto t = Instantiate("t");
    bool isBought = false;
    t->Listen(t->Find("second")->Get<Button>()->Clicked, [&] { isBought = true; });
    RunFrames(40);
    Pointer::Tap(Vec2{0.1f, 0});
    RunFrames(10);
    Pointer::Tap(Vec2{0.1f, 0});
    Destroy(t->Find("first"));
    RunFrames(20);
    Pointer::Tap(Vec2{0.6f, 0});
    CHECK(isBought);
}

TEST_CASE("a touch that stops a list doesn't buy what is under the finger, but free buttons answer") {
    TestContent content;
    content.Template("t", R"(<object size="8 4"><ScrollView content="list"/>
        <object name="list" size="8 400">
            <object name="buy" pos="-2 0" size="4 400"><Button/><Deliberate/></object>
            <object name="serve" pos="2.5 0" size="3 400"><Button/></object>
        </object>
    </object>)");
    auto view = Instantiate<ScrollView>("t");
    std::string clicks;
    for (auto& button : view->GetObject().All<Button>())
        view->Listen(button->Clicked, [&, name = button->GetObject().Name] { clicks += name + " "; });
    auto swipe = [&] {
        Pointer::Press({0, -1});
        for (int i = 1; i <= 5; ++i) {
            Pointer::Move({0, -1 + float(i) * 0.4f});
            RunFrames(1);
        }
        Pointer::Release();
        RunFrames(30);
    };
    RunFrames(40);
    swipe();
    Pointer::Tap(Vec2{2, 0});
    CHECK(clicks == "serve ");
    swipe();
    Pointer::Tap(Vec2{0.5f, 0}); // between the buttons
    RunFrames(8);
    Pointer::Tap(Vec2{-0.5f, 0});
    CHECK(clicks == "serve ");
    swipe();
    Pointer::Tap(Vec2{-2, 0});
    RunFrames(10);
    Pointer::Tap(Vec2{-2, 0});
    CHECK(clicks == "serve ");
    RunFrames(20);
    Pointer::Tap(Vec2{-2, 0});
    CHECK(clicks == "serve buy ");
    float part = view->Part();
    Pointer::Press({-2, 0});
    Pointer::Move({-2, 1});
    CHECK(view->Part() > part); // even right after a purchase, the list can be moved from the same place
    Pointer::Release();
}

TEST_CASE("prices answer as soon as a finger can aim at them, and taps don't keep a row from its next step") {
    TestContent content;
    content.Template("t", R"(<object name="t">
        <object name="list" pos="0 3" size="8 4"><ScrollView content="prices"/>
            <object name="prices" size="8 400"><Button/><Deliberate/></object>
        </object>
        <object name="row" pos="0 -3" size="8 4"><ScrollView content="pages" horizontal="true" step="8"/>
            <object name="pages" size="80 4" anchor="0 0.5" pivot="0 0.5"><Button/><Deliberate/></object>
        </object>
    </object>)");
    auto t = Instantiate("t");
    int bought = 0;
    for (auto& button : t->All<Button>()) t->Listen(button->Clicked, [&] { ++bought; });
    auto drag = [](Vec2 from, Vec2 step) {
        RunFrames(40);
        Pointer::Press(from);
        for (int i = 1; i <= 15; ++i) {
            Pointer::Move(from + step * float(i));
            RunFrames(1);
        }
        Pointer::Release();
    };
    drag({0, 3}, {0, 0.01f});
    RunFrames(25);
    Pointer::Tap(Vec2{0, 3});
    CHECK(bought == 1);
    drag({2, -3}, {-0.3f, 0});
    RunFrames(10);
    Pointer::Tap(Vec2{0, -3}); // too early
    CHECK(bought == 1);
    RunFrames(18);
    Pointer::Tap(Vec2{0, -3});
    CHECK(bought == 2);
}

TEST_CASE("players who tap beside a list's buttons can buy what arrives there") {
    TestContent content;
    content.Template("t", R"(<object size="8 4"><ScrollView content="list"/>
        <object name="list" size="8 400"><object name="buy" pos="3 0" size="2 2"><Button/><Deliberate/></object></object>
    </object>)");
    auto view = Instantiate<ScrollView>("t");
    bool isBought = false;
    auto buy = view->GetObject().Find("buy");
    view->Listen(buy->Get<Button>()->Clicked, [&] { isBought = true; });
    RunFrames(40);
    Pointer::Tap(Vec2{});
    buy->SetPosition({});
    RunFrames(20);
    Pointer::Tap(Vec2{});
    CHECK(isBought);
}

TEST_CASE("press, drag, release, long press and cancel") {
    TestContent content;
    content.Template("t", "<object size='2 2'><Drags/></object>");
    auto t = Instantiate<Drags>("t");
    RunFrames(20);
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
    CHECK(Pointer::JustPressed());
    Destroy(t);
    RunFrames(1);
    Pointer::Release();
    CHECK(!Pointer::JustPressed());
    CHECK(Pointer::JustReleased());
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
    view->SetPart(0.25f);
    button->GetObject().SetInteractable(false); // greyed out, it still moves the list
    Pointer::Press({0, -1});
    Pointer::Move({0, 0});
    CHECK(view->Part() == doctest::Approx(3 / 8.f));
    Pointer::Move({0, 1});
    RunFrames(1);
    Pointer::Release();
    RunFrames(300);
    CHECK(view->Part() == doctest::Approx(1).epsilon(0.01));
    view->SetPart(1.1f); // springs back
    CHECK(view->Part() == doctest::Approx(1.1));
    RunFrames(60);
    CHECK(view->Part() == doctest::Approx(1).epsilon(0.01));
}

TEST_CASE("a row with a step rests only where its parts begin, its last one too") {
    std::string more;
    float end = 6;
    SUBCASE("") {}
    SUBCASE("and if it stops at its end, there is no gap") { more = "stopsAtEnd='true'", end = 5.5f; }
    TestContent content;
    content.Template("t", "<object size='4 4'><ScrollView content='row' horizontal='true' step='1' " + more + R"(/>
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
    CHECK(flick(-3, 4) == doctest::Approx(end).epsilon(0.001));
    CHECK(flick(0.7f, 60) == doctest::Approx(5).epsilon(0.001));
}

TEST_CASE("typed text goes to the field that was tapped") {
    TestContent content;
    content.Template("t", R"(<object>
        <object name="a" pos="-2 0" size="2 2"><TextField hint="Name"/><Label/></object>
        <object name="b" pos="2 0" size="2 2"><TextField/><Label/></object>
    </object>)");
    auto t = Instantiate("t");
    auto a = t->Find<TextField>("a"), b = t->Find<TextField>("b");
    RunFrames(1);
    TextField::Type("nobody");
    Pointer::Tap(Vec2{-2, 0});
    TextField::Type("Zoé");
    TextField::Erase();
    Pointer::Tap(Vec2{2, 0});
    TextField::Type("x");
    TextField::Enter();
    TextField::Type("y");
    CHECK(a->Text() == "Zo");
    CHECK(b->Text() == "x");
}

TEST_CASE("a mouse wheel moves the list under the pointer, by its buttons too") {
    TestContent content;
    content.Template("t", R"(<object name="t" size="4 4"><ScrollView content="list"/>
        <object name="list" size="4 20"><Button/></object>
    </object>)");
    auto list = Instantiate<ScrollView>("t");
    RunFrames(1);
    list->SetPart(0);
    Pointer::Move({});
    Pointer::Wheel({1, 0}); // the list only scrolls up and down
    CHECK(list->Part() == 0);
    Pointer::Wheel({0, 4});
    CHECK(list->Part() == doctest::Approx(0.25f));
    RunFrames(60); // it doesn't glide on
    CHECK(list->Part() == doctest::Approx(0.25f));
    Pointer::Move({5, 0});
    Pointer::Wheel({0, 4}); // the pointer is beside the list
    CHECK(list->Part() == doctest::Approx(0.25f));
}
