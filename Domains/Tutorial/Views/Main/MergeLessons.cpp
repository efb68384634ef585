// The first three merges turn the things that a new player finds into a case.
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "Domains/Tutorial/Views/Lessons.h"
#include "Domains/Tutorial/Views/Main/BaseMainTutorialHandler.h"

namespace {

// Everything is dark, and players can touch only the two things.
struct FirstMergeTutorialHandler : BaseMainTutorialHandler {
    FirstMergeTutorialHandler() : BaseMainTutorialHandler(1) {}

    Task<bool> Teach() override {
        _scope->Hold(TutorialFlags::BlockSaleAndUnmerge.Hold());
        _scope->BlockPopups();
        _scope->LockInput();
        co_await RealSeconds(1); // the board has just appeared
        _scope->UnlockInput();
        auto left = _gridDataProvider->GetItemAt({2, 4}), right = _gridDataProvider->GetItemAt({3, 4});
        if (!_gridDataProvider->AreMergeableItems(left, right)) co_return true; // the player has already merged them
        _scope->ShowOnly({left, right}, "FTUE_tutorial_started");
        auto merged = _scope->Heard<ItemEvent::ItemMerged>();
        co_await When([=] { return !Spot(left)() || !Spot(right)(); });
        _scope->GiveBack();
        co_await Until([=] { return *merged; }, RealSeconds(2)); // the next lesson must not count this merge
        co_return true;
    }
};

// Only the hand helps, and any merge counts.
struct NextMergeTutorialHandler : BaseMainTutorialHandler {
    explicit NextMergeTutorialHandler(int32_t itemId) : BaseMainTutorialHandler(1), _itemId(itemId) {}

    Task<bool> Teach() override {
        auto merged = _scope->Heard<ItemEvent::ItemMerged>();
        _scope->Hold(TutorialFlags::BlockSaleAndUnmerge.Hold());
        co_await RealSeconds(0.5f);
        co_await When([&] {
            _scope->PointAt(NextStep::Merge(_itemId));
            return *merged || _gridDataProvider->HasItem(FirstCaseId);
        });
        co_return true;
    }

private:
    int32_t _itemId;
};

} // namespace

void AddMergeLessons(Services& services) {
    AddLesson<FirstMergeTutorialHandler>(services, "FTUE_first_merge");
    AddLesson<NextMergeTutorialHandler>(services, "second_merge", 83);
    AddLesson<NextMergeTutorialHandler>(services, "third_merge", 84);
}
