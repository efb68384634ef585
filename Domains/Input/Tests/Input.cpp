/*
 * Plays presses, moves and locks through the real controller and service and compares the events
 * with short texts. The pointer is changed first, then Frame runs one update and returns only what
 * was fired during it. The cases cover presses on the board and on a panel, input that is locked
 * in the middle of a press, nested locks and the idle timer.
 */
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Input/Views/InputController.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Tests/Helpers.h"

namespace {

// A board that records the events it gets. To the right of x = 2, a panel covers it.
struct Board : Owner {
    Board() {
        // The service has to exist before the controller is added below, since the controller
        // injects it and unlocks input when it is created.
        Input = &_services.Add<InputService, IInputService, IInputIdleTimer>();
        _services.Start();
        _content.Template("panel",
                          R"(<object name="panel" tag="Storage" pos="3 0" size="2 10"><TouchBlocker/></object>)");
        Panel = Instantiate("panel");
        Create("controller")->Add<InputController>();
        InputObserver::AddListener<InputEvent::Touch>(this, [this](const Vec2&) { _log += "touch "; });
        InputObserver::AddListener<InputEvent::Click>(this, [this](const Vec2& at) { Write("click", at, {}, false); });
        InputObserver::AddListener<InputEvent::Drag>(
            this, [this](const InputDragData& d) { Write("drag", d.Position, d.Direction, d.InStorage); });
        InputObserver::AddListener<InputEvent::Release>(
            this, [this](const InputReleaseData& d) { Write("release", d.Position, d.Direction, d.InStorage); });
        Frame();
    }
    // The log is cleared first, so each check sees the events of its own frame and nothing from
    // earlier ones.
    std::string Frame() {
        _log.clear();
        RunFrames(1);
        return _log;
    }
    Ref<Object> Panel;
    InputService* Input = nullptr;

private:
    // Only X is written, cut to a whole number. The "by" part is left out if nothing moved, so a
    // drag from 1 to 3 over the panel gives "drag 3 by 2 stored ".
    void Write(const char* what, Vec2 at, Vec2 moved, bool inStorage) {
        _log += std::string(what) + Number(at.X) + (moved == Vec2{} ? "" : " by" + Number(moved.X)) +
                (inStorage ? " stored " : " ");
    }
    static std::string Number(float value) { return " " + std::to_string(int(value)); }
    TestContent _content;
    Services _services;
    std::string _log;
};

} // namespace

TEST_CASE("a press on the board is followed to its end, one on a panel is only a touch") {
    Board board;
    Pointer::Press({1, 0});
    // The press begins and is dragged in the same update. The drag has no "by", because the press
    // has just set the position from which movement is measured.
    CHECK(board.Frame() == "click 1 drag 1 ");
    CHECK(board.Frame() == "drag 1 ");
    Pointer::Move({3, 0});
    CHECK(board.Frame() == "drag 3 by 2 stored ");
    Pointer::Move({-1, 0});
    Pointer::Release();
    // Moving and lifting within one frame gives a single release that carries the whole way, from
    // 3 to -1, and no drag before it.
    CHECK(board.Frame() == "release -1 by -4 ");
    CHECK(board.Frame() == "");
    Pointer::Press({3, 0});
    CHECK(board.Frame() == "touch ");
    Pointer::Move({0, 0});
    // The press began on the panel, so moving onto the board doesn't turn it into a drag.
    CHECK(board.Frame() == "");
    Pointer::Release();
    CHECK(board.Frame() == "");
    Pointer::Tap(Vec2{1, 0});
    // Down and up within one frame still gives both a click and a release.
    CHECK(board.Frame() == "click 1 release 1 ");
}

TEST_CASE("a tap that closes a popup does not reach the board behind it") {
    Board board;
    Pointer::Press({3, 0});
    // The panel is gone before the update runs. The press still counts as a touch because what
    // lies under the finger is checked at the moment of the press.
    Destroy(board.Panel);
    CHECK(board.Frame() == "touch ");
    Pointer::Release();
    CHECK(board.Frame() == "");
}

TEST_CASE("an item that is released while input is locked drops when input is unlocked") {
    Board board;
    Pointer::Press({1, 0});
    board.Frame();
    board.Input->LockInput(true);
    Pointer::Move({0, 0});
    CHECK(board.Frame() == "");
    CHECK(board.Input->CurrentInputPosition() == Vec2{0, 0});
    // The plain position follows the finger during the lock, while the world position stays where
    // it was.
    CHECK(board.Input->CurrentInputWorldPosition() == Vec2{1, 0});

    SUBCASE("the finger is still down: the drag goes on") {
        board.Input->LockInput(false);
        // The movement made during the lock isn't lost: it is measured from 1, the last position
        // that was sent.
        CHECK(board.Frame() == "drag 0 by -1 ");
        Pointer::Release();
        CHECK(board.Frame() == "release 0 ");
    }
    SUBCASE("it is up") {
        Pointer::Release();
        CHECK(board.Frame() == "");
        board.Input->LockInput(false);
        // The finger was lifted at 0, but the board last heard of 1, so the item drops there and
        // without a movement.
        CHECK(board.Frame() == "release 1 ");
        CHECK(board.Frame() == "");
    }
    SUBCASE("it went up and down again: that press belongs to nobody") {
        Pointer::Release();
        Pointer::Press({0, 0});
        CHECK(board.Frame() == "touch "); // lessons in a popup need this event
        board.Input->LockInput(false);
        // Although a finger is down again, the old press ends and isn't continued by the new one.
        // The new press was reported as a touch and gets neither a drag nor a release.
        CHECK(board.Frame() == "release 1 ");
        CHECK(board.Frame() == "");
        Pointer::Release();
        CHECK(board.Frame() == "");
        Pointer::Tap(Vec2{1, 0});
        CHECK(board.Frame() == "click 1 release 1 ");
    }
}

TEST_CASE("touches work again when the last lock is released") {
    Board board;
    auto popup = board.Input->LockInput(), lesson = board.Input->LockInput();
    popup.reset();
    board.Input->LockInput(false); // doesn't release the locks of others
    // The switch is on, but the second lock is still held.
    CHECK(!board.Input->InputActive());
    lesson.reset();
    CHECK(board.Input->InputActive());
    board.Input->LockInput(true);
    CHECK(!board.Input->InputActive());
}

TEST_CASE("the idle event fires every four seconds until something moves") {
    Board board;
    int idle = 0;
    // Counts idle events in a row. An event that says the player is active sets the count back to
    // zero.
    board.Listen(board.Input->OnPlayerIdle, [&](bool isIdle) { idle = isIdle ? idle + 1 : 0; });
    auto pass = [](float seconds) { RunFrames(int(seconds * 60)); };
    // Events come at 4, 8 and 12 seconds. The extra tenth leaves room for rounding when the frames
    // are added up.
    pass(12.1f);
    CHECK(idle == 3);
    BoardObserver::FireEvent<BoardEvent::BoardUpdated>();
    CHECK(idle == 0);
    pass(3);
    // A touch on the panel also counts as activity. Without it, the 3 seconds before and the 3.9
    // after would make 6.9 and fire the event.
    Pointer::Tap(Vec2{3, 0});
    pass(3.9f);
    CHECK(idle == 0);
    board.Input->LockInput(true);
    // Together with the 3.9 seconds before, this makes 4.1. The timer goes on while input is
    // locked.
    pass(0.2f);
    CHECK(idle == 1);
}
