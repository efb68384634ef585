#include "engine/scene/Tests/Helpers.h"

static void CheckNear(Vec2 a, Vec2 b) {
    CHECK(a.X == doctest::Approx(b.X).epsilon(0.0001));
    CHECK(a.Y == doctest::Approx(b.Y).epsilon(0.0001));
}

TEST_CASE("anchor, pivot and stretch place an object in its parent") {
    TestContent content;
    content.Template("panel", R"(<object name="panel" size="400 200" pos="10 0">
        <object name="corner" size="50 50" anchor="1 1" pivot="1 1" pos="-5 -5"/>
        <object name="bar" size="-40 30" stretch="1 0" anchor="0.5 0" pivot="0.5 0"/>
    </object>)");
    auto panel = Instantiate("panel");
    CheckNear(panel->Find("corner")->WorldPosition(), {10 + 200 - 5, 100 - 5});
    auto bar = panel->Find("bar");
    CHECK(bar->WorldArea() == Rect{-170, -100, 360, 30});
    panel->SetSize({500, 200});
    CHECK(bar->Size() == Vec2{460, 30});
    bar->SetSize({300, 10});
    CHECK(bar->Size() == Vec2{300, 10});
}

TEST_CASE("world positions go through scale and rotation, and survive a change of parent") {
    TestContent content;
    auto parent = Create("parent"), other = Create("other");
    parent->SetPosition({1, 2});
    parent->SetScale(0.5f);
    parent->SetRotation(90);
    other->SetScale(Vec2{-2, 2});
    auto child = Create("child", parent);
    child->SetPosition({4, 0});
    CheckNear(child->WorldPosition(), {1, 4});
    child->SetWorldPosition({3, 3});
    CheckNear(child->WorldPosition(), {3, 3});
    Vec2 tip = child->ToWorld({1, 2});
    child->SetParent(other, true);
    CheckNear(child->WorldPosition(), {3, 3});
    CheckNear(child->ToWorld({1, 2}), tip);
}

TEST_CASE("Find returns the nearest object of a name, and a path narrows the search") {
    TestContent content;
    auto root = Create("root");
    auto deep = Create("icon", Create("inner", Create("cell", root)));
    auto near = Create("icon", root);
    CHECK(root->Find("icon") == near);
    CHECK(root->Find("cell/icon") == deep);
    CHECK(!root->Find("cell/other"));
}

TEST_CASE("layouts place visible children, share spare room and follow their content") {
    TestContent content;
    content.Template("column", R"(<object size="300 100">
        <VerticalLayout padding="10 20" spacing="5" fit="Height" align="0 1"/>
        <object name="a" size="100 40"/>
        <object name="hidden" size="100 40" active="false"/>
        <object name="row" size="0 50" stretch="1 0">
            <HorizontalLayout spacing="10"/>
            <object name="left" size="60 50"/>
            <object name="rest" stretch="1 1"/>
        </object>
    </object>)");
    auto column = Instantiate("column");
    Layout::RebuildAll();
    CHECK(column->Size() == Vec2{300, 40 + 5 + 50 + 40});
    CHECK(column->Find("a")->WorldArea() == Rect{-140, 67.5f - 20 - 40, 100, 40});
    CHECK(column->Find("rest")->Size() == Vec2{280 - 70, 50});
    column->Find("hidden")->SetActive(true);
    Destroy(column->Find("a"));
    column->Find("row")->SetSiblingIndex(0);
    Layout::RebuildAll();
    CHECK(column->Size().Y == 135);
    CHECK(column->Find("row")->WorldArea().Y == doctest::Approx(67.5f - 20 - 50));
}

TEST_CASE("a grid fills rows from the upper left") {
    TestContent content;
    auto grid = Create("grid");
    grid->SetSize({330, 500});
    content.Template("grid", R"(<object size="330 500">
        <GridLayout cell="100 50" spacing="10" rowSpacing="20" align="0 1"/>
        <object/><object/><object/><object name="fourth"/>
    </object>)");
    auto object = Instantiate("grid");
    Layout::RebuildAll();
    CHECK(object->Find("fourth")->WorldArea() == Rect{-165, 250 - 50 - 20 - 50, 100, 50});
}

TEST_CASE("tweens on one property: the newest writes, the older still completes") {
    TestContent content;
    auto o = Create("o");
    int first = 0;
    o->Play(MoveTo(o, {100, 0}, 0.3f).OnDone([&] { ++first; }));
    RunFrames(5);
    o->Play(MoveTo(o, {-7, 0}, 0.1f));
    RunFrames(30);
    CHECK(o->Position().X == -7);
    CHECK(first == 1);
}

TEST_CASE("punches that overlap end at the resting scale") {
    TestContent content;
    auto o = Create("o");
    for (int i = 0; i < 5; ++i) {
        o->Play(PunchScale(o, 0.5f, 0.3f));
        RunFrames(3);
    }
    RunFrames(30);
    CHECK(o->Scale().X == doctest::Approx(1));
    o->SetScale(2);
    o->Play(PunchScale(o, 0.5f, 0.1f));
    RunFrames(10);
    CHECK(o->Scale().Y == doctest::Approx(2));
}

TEST_CASE("moves along a path and to a world position") {
    TestContent content;
    auto parent = Create("parent"), o = Create("o", parent);
    parent->SetScale(0.5f);
    parent->SetPosition({3, 0});
    o->Play(MoveAlong(o, {{20, 5}, {30, -5}, {40, 0}}, 0.2f).Ease(Ease::OutSine));
    RunFrames(20);
    CheckNear(o->Position(), {40, 0});
    o->Play(MoveToWorld(o, {5, 5}, 0.1f));
    RunFrames(10);
    CheckNear(o->WorldPosition(), {5, 5});
}

TEST_CASE("an object that wobbles ends where its layout has put it meanwhile") {
    TestContent content;
    content.Template("rows", R"(<object size="300 400"><VerticalLayout align="0 1"/>
        <object name="a" size="100 100"/><object name="b" size="100 100"/><object name="c" size="100 100"/>
    </object>)");
    auto rows = Instantiate("rows");
    auto c = rows->Find("c");
    c->Play(PunchPosition(c, {20, 20}, 0.5f)); // before it was ever placed
    RunFrames(15);
    Destroy(rows->Find("a"));
    RunFrames(60);
    CHECK(c->AreaInParent() == Rect{-150, 0, 100, 100});
    c->Play(PunchScale(c, 0.5f, 0.5f));
    RunFrames(10);
    c->SetScale(2);
    RunFrames(60);
    CHECK(c->Scale() == Vec2{2, 2});
}

TEST_CASE("a wobble that is cut short in its second round still knows where it rests") {
    TestContent content;
    auto o = Create("o");
    auto swell = [&] {
        return FromRest(o, Property::ScaleX, 0.2f, [](float, float k) { return 1 + 0.5f * std::sin(k * 3.14159265f); });
    };
    auto breath = o->Play(Tween().At(0, swell()).Repeat(-1));
    RunFrames(18); // 0.3 s: as large as it gets, for the second time
    CHECK(o->Scale().X > 1.3f);
    breath.Stop();
    o->Play(swell());
    RunFrames(30);
    CheckNear(o->Scale(), {1, 1});
}
