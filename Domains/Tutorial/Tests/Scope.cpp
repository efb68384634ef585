/*
 * Checks on a real board with a lesson's overlay that a LessonScope gives back what it took,
 * places spawned items and shares the hand with other users. The tests observe it from outside,
 * through input, restricted cells, locks and the overlay's hand. Teach() has to come first in each
 * test, as it creates the overlay and the scope. The last test uses a bare lesson to check where a
 * gift finds room.
 */
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "Domains/GameBoard/Tests/SeenBoard.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"
#include "engine/scene/Pointer.h"

static constexpr int32_t shirt = 1401, pants = 1501;

// A board with a lesson's overlay on it.
struct TaughtBoard : SeenBoard {
    Ref<TutorialUI> Overlay;
    std::unique_ptr<LessonScope> Scope;

    void Teach() {
        Put(shirt, {2, 2});
        Open();
        Input->LockInput(false);
        Overlay = Instantiate<TutorialUI>("lesson/overlay", Screen);
        Scope = std::make_unique<LessonScope>();
    }
    // Covers each thing that the first test blocks, so one lock left behind makes it false.
    bool IsFree() const {
        return Input->InputActive() && !Board.AreCellsRestricted() && !TutorialFlags::StopWardrobe &&
               !TutorialFlags::ClaimGrayed && !Inject<IPopupManager>()->IsPopupBlocked(PopupType::Store);
    }
    bool IsTouchable(Int2 cell) const { return Stage::Touched(View->GetAdjustedWorldPosition(cell)).empty(); }
    // 0 means that the cell stayed empty because the scope's rule sent the item elsewhere.
    int32_t Spawn(Int2 to) { // returns the id of the item that is there afterwards
        CHECK(Board.SpawnItemAt(to, {0, 0}, Items.GetItem(shirt), false, true));
        auto item = Board.GetItemAt(to);
        return item ? item->Id() : 0;
    }
};

TEST_CASE_FIXTURE(TaughtBoard, "however a lesson ends, it gives back all it has taken") {
    Teach();
    // The scope ends once with the overlay in place and once after the overlay has been destroyed,
    // as when the scene closes. The first round uses up the scope, so the second makes a new one.
    for (bool leavesTheScene : {false, true}) {
        if (!Scope) Scope = std::make_unique<LessonScope>();
        auto lifted = Create("lifted", Screen);
        Scope->LockInput();
        Scope->RestrictCells({{2, 2}});
        Scope->BlockPopups();
        Scope->Hold(TutorialFlags::ClaimGrayed.Hold());
        Scope->Darken(true);
        Scope->ShowSeeThrough(Board.GetItemAt({2, 2}));
        Scope->PointAt({Board.GetItemAt({2, 2})});
        Scope->Lift(lifted);
        Scope->PlaceSpawns([](const ItemConfig&) { return Int2{5, 5}; });
        Wait(0.5f);
        CHECK(!IsFree());
        CHECK(!IsTouchable({2, 2}));
        CHECK(Overlay->HandMovement());
        // The rule sends the shirt to {5, 5}, so {1, 1} remains empty.
        CHECK(Spawn({1, 1}) == 0);

        if (leavesTheScene) Destroy(Overlay);
        Scope.reset();
        Wait(0.5f);
        CHECK(IsFree());
        CHECK(IsTouchable({2, 2}));
        CHECK(!lifted->Sorting());
        CHECK(Spawn({1, 1}) == shirt);
        // Both shirts have to go, or the next round would find its two cells taken.
        Board.RemoveItemFrom({1, 1});
        Board.RemoveItemFrom({5, 5});
    }
}

TEST_CASE_FIXTURE(TaughtBoard, "a thing that a lesson can't place lies where the board puts it") {
    Teach();
    Scope->PlaceSpawns([](const ItemConfig&) { return Int2{2, 2}; }); // this cell is taken
    CHECK(Spawn({1, 1}) == shirt);
    // A rule may also decline by returning nothing; the item then lands in the cell that was asked
    // for.
    Scope->PlaceSpawns([](const ItemConfig&) { return std::optional<Int2>(); });
    CHECK(Spawn({3, 1}) == shirt);
}

TEST_CASE_FIXTURE(TaughtBoard, "the hand steps aside for the player and belongs to lessons first") {
    Teach();
    Overlay->SimulateDoubleTapping(Spot({2, 2}), "somebody");
    Wait(0.1f);
    CHECK(Overlay->ActiveSource() == "somebody");
    Scope->PointAt({Board.GetItemAt({2, 2})});
    CHECK(Board.GetItemAt({2, 2})->PreviouslyClicked()); // so the first tap uses it
    // While the lesson points, neither a request nor a stop from another source moves its hand
    // away from {2, 2}.
    Overlay->SimulateDoubleTapping(Spot({4, 4}), "somebody");
    Overlay->StopAnimatingHand("somebody");
    Wait(0.1f);
    REQUIRE(Overlay->HandMovement());
    CHECK(Length(Overlay->HandMovement()->first - View->GetAdjustedWorldPosition({2, 2})) < 0.01f);
    // A touch elsewhere hides the hand: it is gone after half a second and back two seconds later.
    Pointer::Tap(View->GetAdjustedWorldPosition({0, 0}));
    Wait(0.5f);
    CHECK(!Overlay->HandMovement());
    Wait(2);
    CHECK(Overlay->HandMovement());
}

// Makes the protected FindRoomBeside callable from the test. Teach() is there because the base
// class demands it.
struct Neighbourly : BaseTutorialHandler {
    using BaseTutorialHandler::FindRoomBeside;
    Task<bool> Teach() override { co_return true; }
};

TEST_CASE_FIXTURE(TaughtBoard,
                  "a gift finds room beside its partner: left, up, down, right, or a neighbour gives way") {
    Teach();
    Neighbourly lesson;
    auto partner = Board.GetItemAt({2, 2});
    // Each cell is filled as soon as it has been offered, so the next call must offer the next
    // side.
    for (Int2 cell : {Int2{1, 2}, Int2{2, 3}, Int2{2, 1}, Int2{3, 2}}) {
        CHECK(lesson.FindRoomBeside(partner) == cell);
        Put(pants, cell);
    }
    auto left = Board.GetItemAt({1, 2});
    // All four sides are taken now, so the pants on the left move off and their cell is returned.
    CHECK(lesson.FindRoomBeside(partner) == Int2{1, 2});
    CHECK(Board.IsFreeSpace({1, 2}));
    CHECK(left->Coordinates != Int2{1, 2});
}
