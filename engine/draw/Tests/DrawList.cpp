#include "engine/draw/DrawList.h"
#include "engine/draw/View.h"

static Sprite Card() { return {.W = 100, .H = 100, .Room = {10, 10, 10, 20}, .Slices = {30, 30, 30, 30}}; }

static Rect Covered(const DrawList& list) {
    float left = 1e9f, right = -1e9f, bottom = 1e9f, top = -1e9f;
    for (const auto& corner : list.Corners()) {
        left = std::min(left, corner.X), right = std::max(right, corner.X);
        bottom = std::min(bottom, corner.Y), top = std::max(top, corner.Y);
    }
    return {left, bottom, right - left, top - bottom};
}

TEST_CASE("a panel keeps its corners, and its shadow is outside") {
    DrawList list;
    list.Panel({}, {0, 0, 400, 200}, Card());
    CHECK(list.Quads() == 9);
    CHECK(Covered(list) == Rect{-10, -20, 420, 230});
    auto corner = list.Corners()[2]; // upper right corner of the upper left piece
    CHECK(corner.X == 30);
    CHECK(corner.U == doctest::Approx(40.f / 120));

    list.Clear();
    list.Panel({}, {0, 0, 400, 30}, Card()); // too low for two corners of 30
    CHECK(Covered(list) == Rect{-5, -10, 410, 45});
}

TEST_CASE("a picture is uncovered from any side") {
    struct {
        Side From;
        Rect Seen;
    } cases[] = {{Side::Left, {-10, -20, 35, 130}},
                 {Side::Right, {75, -20, 35, 130}},
                 {Side::Bottom, {-10, -20, 120, 45}},
                 {Side::Top, {-10, 75, 120, 35}}};
    for (const auto& c : cases) {
        DrawList list;
        list.Fill({}, {0, 0, 100, 100}, Card(), c.From, 0.25f);
        CHECK(Covered(list) == c.Seen);
    }
    Sprite cut = Card(); // 30 units on each side are empty, and aren't stored
    cut.Room = {-30, -30, -30, -30};
    DrawList list;
    list.Fill({}, {0, 0, 100, 100}, cut, Side::Left, 0.25f);
    CHECK(list.Quads() == 0);
    list.Fill({}, {0, 0, 100, 100}, cut, Side::Left, 0.75f);
    CHECK(Covered(list) == Rect{30, 30, 40, 40});
}

static float Area(const DrawList& list) {
    float sum = 0;
    for (size_t i = 0; i < list.Quads(); i++)
        for (size_t k = 0; k < 4; k++) {
            auto &a = list.Corners()[i * 4 + k], &b = list.Corners()[i * 4 + (k + 1) % 4];
            sum += (a.X * b.Y - b.X * a.Y) / 2;
        }
    return std::fabs(sum);
}

TEST_CASE("the background isn't drawn where opaque parts hide it") {
    Sprite room{.W = 10, .H = 10, .Opaque = 1}, card{.W = 4, .H = 4, .Opaque = 0.5f};
    DrawList list;
    list.Image({}, {0, 0, 10, 10}, room);
    list.Solid({}, {1, 1, 3, 3}, {});
    list.Image({}, {5, 5, 4, 4}, card);
    list.Solid({}, {0, 0, 10, 10}, Color{}.Faded(0.5f));
    list.LeaveOutHidden();
    CHECK(Area(list) == doctest::Approx(100 - 9 - 4 + 9 + 16 + 100));
    for (const auto& corner : list.Corners().first(list.Runs()[1].First * 4))
        CHECK(corner.U == doctest::Approx(corner.X / 10)); // the rest of the background still shows the same
}

TEST_CASE("parts that an opaque part hides completely aren't drawn") {
    Sprite gem{.Page = 1, .W = 1, .H = 1}, wall{.Page = 2, .W = 8, .H = 8, .Opaque = 1};
    DrawList list;
    list.Solid({}, {0, 0, 10, 10}, {});
    list.Image({}, {2, 2, 1, 1}, gem);
    list.Image({}, {8.5f, 2, 1, 1}, gem); // partly visible
    list.Image({}, {1, 1, 8, 8}, wall, {.Tint = Color{}.Faded(0.5f)});
    list.Image({}, {1, 1, 8, 8}, wall);
    list.Image({}, {2, 2, 1, 1}, gem);
    list.LeaveOutHidden();
    CHECK(Area(list) == doctest::Approx(100 + 1 + 64 + 1));
    CHECK(list.Corners()[4].X == 8.5f);
    CHECK(list.Runs().back().First == 3);
}

TEST_CASE("a clock's hand uncovers as much as it says, wherever it starts") {
    Sprite plain{.W = 10, .H = 10};
    for (float start : {0.f, 30.f, 200.f})
        for (float amount : {0.25f, 0.5f, 0.75f, 1.f})
            for (bool clockwise : {true, false}) {
                DrawList list;
                list.FillRadial({}, {0, 0, 10, 10}, plain, amount, {}, start, clockwise);
                CHECK(Area(list) == doctest::Approx(amount * 100));
            }
    DrawList list;
    list.FillRadial({}, {0, 0, 10, 10}, plain, 0.25f);
    CHECK(Covered(list).X == doctest::Approx(5)); // the upper right quarter
    CHECK(Covered(list).Y == doctest::Approx(5));
}

TEST_CASE("a new call starts only where picture page, kind or clip change") {
    DrawList list;
    Sprite one{.Page = 1, .W = 1, .H = 1}, two{.Page = 2, .W = 1, .H = 1};
    for (int i = 0; i < 3; i++) list.Image({}, {0, 0, 1, 1}, one);
    CHECK(list.Runs().size() == 1);
    list.Image({}, {0, 0, 1, 1}, two);
    list.Image({}, {0, 0, 1, 1}, two, {.Grey = 1});
    list.SetClip({{0, 0, 5, 5}});
    list.SetClip({});
    list.Image({}, {0, 0, 1, 1}, two, {.Grey = 1});
    CHECK(list.Runs().size() == 3);
    list.SetClip({{0, 0, 5, 5}});
    list.Image({}, {0, 0, 1, 1}, two, {.Grey = 1});
    CHECK(list.Runs().size() == 4);
    CHECK(list.Clips()[list.Runs().back().Clip].Area == Rect{0, 0, 5, 5});
}

TEST_CASE("pointer and world agree at every shape of screen") {
    for (Vec2 size : {Vec2{1080, 1920}, Vec2{900, 1200}, Vec2{900, 2100}}) {
        View view = View::For(int(size.X), int(size.Y));
        CHECK(view.Shown().W >= 1440 * View::CanvasUnit - 0.001f);
        Vec2 back = view.ToPixel(view.ToWorld({100, 250}));
        CHECK(back.X == doctest::Approx(100));
        CHECK(back.Y == doctest::Approx(250));
    }
}
