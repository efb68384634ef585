/*
 * Checks the letterbox arithmetic, the scaling of views and scenes, and the roles of cameras. The
 * first test calls a pure function with a table of screens. The others build objects from small
 * templates and read the results from the object, the screen or the log. The screen is shared, so
 * a test that resizes it has to put it back.
 */
#include "Domains/Cameras/Views/CameraService.h"
#include "Domains/Cameras/Views/LetterBoxer.h"
#include "engine/core/Log.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Tests/Helpers.h"

TEST_CASE("a letterbox keeps the target's shape on every screen") {
    using enum CameraAspectType;
    // Part is a share of the screen. In the first case the scale is min(1080 / 720, 2400 / 1280) =
    // 1.5, so the picture is 1920 high, 0.8 of 2400, with 0.1 free on each side. The pixel-perfect
    // case keeps scale 1: 720 / 1080 = 0.666667.
    struct {
        Vec2 Screen, Target;
        CameraAspectType Way;
        Rect Part;
    } cases[] = {
        {{1080, 2400}, {720, 1280}, MaintainAspectRatio, {0, 0.1f, 1, 0.8f}},
        {{1600, 900}, {720, 1280}, MaintainAspectRatio, {0.341797f, 0, 0.316406f, 1}}, // bars at the sides
        {{1080, 2400}, {720, 1280}, BestPixelPerfectFit, {0.166667f, 0.233333f, 0.666667f, 0.533333f}},
        {{360, 640}, {720, 1280}, BestPixelPerfectFit, {0, 0, 1, 1}}, // smaller than the target
    };
    for (auto& c : cases) {
        Rect part = LetterBoxer::Viewport(c.Screen, c.Target, c.Way);
        CHECK(part.X == doctest::Approx(c.Part.X));
        CHECK(part.Y == doctest::Approx(c.Part.Y));
        CHECK(part.W == doctest::Approx(c.Part.W));
        CHECK(part.H == doctest::Approx(c.Part.H));
    }
}

TEST_CASE("a view designed for one width fits every screen, and so does a wide scene") {
    TestContent content;
    content.Template("view", "<object><AdjustCanvasToWidth reference='1080 1920'/></object>");
    content.Template("world", "<object><AdjustOrthographicSize targetAspectRatio='0.75'/></object>");
    struct {
        Vec2 Room, Size;
        float Scale;
    } rooms[] = {{{1080, 2400}, {1080, 2400}, 1}, // more height, not another width
                 {{540, 960}, {1080, 1920}, 0.5f},
                 {{1600, 960}, {1080, 1920}, 0.5f}}; // free sides
    // The smaller ratio wins: 1600 x 960 allows 1.48 by width but 960 / 1920 = 0.5 by height.
    for (auto& [room, size, scale] : rooms) {
        auto screen = Create("screen");
        screen->SetSize(room);
        auto view = Instantiate("view", screen);
        CHECK(view->Size() == size);
        CHECK(view->Scale().X == scale);
    }
    auto usual = Screen::Shown();
    auto world = Instantiate("world");
    Screen::Resize(1080, 2400);
    // The scene is 0.75 times as wide as the 10 units of height, so 7.5 units must be visible.
    CHECK(Screen::Shown().Shown().W == doctest::Approx(7.5f));
    Screen::Resize(2000, 1000); // everything is visible anyway
    CHECK(Screen::Shown().Height == 10);
    Screen::Resize(usual.W, usual.H);
    // Destroying the scene's object also ends its zoom, which the next check confirms.
    Destroy(world);
    CHECK(Screen::Shown().Height == usual.Height);
}

TEST_CASE("cameras keep their role until their scene closes") {
    TestContent content;
    Services services;
    LogCatcher log;
    auto& cameras = services.Add<CameraService, ICameraService, ICameraServiceSubscription>();
    services.Start();
    content.Template("camera", "<object><GameCamera/><CameraServiceSubscriberView/></object>");
    auto first = Instantiate<GameCamera>("camera"), second = Instantiate<GameCamera>("camera");
    // Both cameras ask for the Ui role. The second is refused, and the first keeps it.
    CHECK(log.Count("Camera already subscribed!") == 1);
    CHECK(cameras.GetCamera(GameCameraType::Ui) == first);
    CHECK(cameras.WorldToViewPortPoint(GameCameraType::Ui, Screen::Shown().Centre) == Vec2{0.5f, 0.5f});
    auto canvas = Create("canvas");
    cameras.SetCanvasCamera(GameCameraType::Ui, canvas);
    cameras.TurnCameraRenderingOff(GameCameraType::Ui);
    CHECK(canvas->Parent()->Alpha() == 0); // hidden together with its camera
    canvas->SetParent({});
    Destroy(first);
    // The role is still in the map, but its camera is gone, so the answer is a zero point and a
    // log line.
    CHECK(cameras.WorldToScreenPoint(GameCameraType::Ui, {1, 1}) == Vec2{});
    CHECK(log.Count("camera not found") == 1);
    CHECK(cameras.GetCamera(GameCameraType::Ui) == second); // the main one
}
