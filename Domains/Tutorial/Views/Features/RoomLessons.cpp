// What to do when the board is full: sell something, later store it in the wardrobe, and finally tidy up.
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Configuration/IWardrobeConfiguration.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Events/StorageEvent.h"
#include "Domains/Data/Items/Grid/SpawningGridItem.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"
#include "Domains/Tutorial/Views/Lessons.h"
#include "Domains/Tutorial/Views/NextStep.h"
#include "engine/scene/Scenes.h"

namespace {

// Only until the wardrobe opens.
class ItemSellTutorialHandler : public BaseTutorialHandler {
public:
    int32_t MinEpisode() const override { return 3; }
    // Open from the base class's minimum of 3 up to, but not including, the wardrobe's first
    // episode: if that is 8, episode 7 still qualifies and 8 doesn't. Players who have sold an
    // item on their own, or have seen the lesson begin, are left out too.
    bool CanTryToTriggerTutorial(int32_t episode) override {
        return episode < _wardrobe->MinWardrobeEpisode() && !_ftueDataProvider->IsCompletedKey(Started) &&
               !_player->History().DidEverSellAnItem && BaseTutorialHandler::CanTryToTriggerTutorial(episode);
    }
    bool IsItsMoment() override { return NextStep::Sale() != nullptr; }

    Task<bool> Teach() override {
        auto cheapest = NextStep::Sale();
        // The item that IsItsMoment() saw isn't kept, so it is looked up again. Leaving here,
        // before Started is saved, lets the lesson come another time.
        if (!cheapest) co_return false;
        LogGameEvent(Started);
        // Saved before the player has done anything, so an interrupted lesson isn't offered again.
        _ftueDataProvider->CompleteByKey(Started);
        auto sold = _scope->Heard<ItemEvent::ItemSold>();
        _scope->BlockPopups();
        _scope->Hold(_gridDataProvider->BlockMergesAndDrag());
        _scope->Darken(true);
        _scope->Say(Started);
        _scope->ShowSeeThrough(Spot(cheapest));
        _gridDataProvider->SelectGridItem(cheapest, true);
        // The dark takes touches here, so the bar has to lie above it before the player can use
        // it.
        _scope->Lift(FindTagged(UiTagType::ItemInfoBar));
        _scope->TapAt(FindTagged(UiTagType::SellItem));
        // If the item disappears in another way, the wait ends too, and the lesson still counts as
        // done.
        co_await When([&] { return *sold || !Spot(cheapest)(); });
        co_return true;
    }

private:
    static constexpr const char* Started = "FTUE_sell_items_tutorial_started";
    Inject<IWardrobeConfiguration> _wardrobe;
    Inject<IPlayerBehavior> _player;
};

class FullBoardTutorialHandler : public BaseTutorialHandler {
public:
    // Begins at the episode where the sale lesson stops, as both read the same setting.
    int32_t MinEpisode() const override { return _configuration->MinWardrobeEpisode(); }
    // Something in storage shows that the player already knows the wardrobe. There must also be
    // room in it, and an item that fits the demonstration.
    bool IsItsMoment() override {
        return _gridDataProvider->IsGridFull() && _wardrobe->ItemsInStorage() == 0 &&
               _wardrobe->AvailableStorage() > 0 && FindInTheMiddle();
    }

    Task<bool> Teach() override {
        static constexpr const char* Started = "FTUE_wardrobe_tutorial_started";
        auto item = FindInTheMiddle();
        LogGameEvent(Started);
        auto stored = _scope->Heard<StorageEvent::StorageItemAdded>();
        Spot door = Scenes::Root()->Find("footer/storage");
        _scope->BlockPopups();
        _scope->Darken(false);
        // Has to follow Darken(), which closes the wardrobe each time it is called.
        _scope->OpenWardrobe();
        _scope->Say(Started);
        int row = item->Coordinates.Y;
        // For an item at (3, 2), the window also takes in (4, 2) and (5, 2).
        auto middle = Spot(Int2{4, row}).With(Int2{5, row}); // or the window's edge would cut through a column
        _scope->ShowSeeThrough(Spot(item).With(door).With(middle));
        _scope->DragTo(item, door);
        // The dark lets touches through in this lesson, so this is what keeps the player from
        // moving other items.
        _scope->RestrictCells({item->Coordinates});
        // The second condition keeps the lesson from waiting forever for an item that has left the
        // board. Without a stored item the result is false.
        co_await When([&] { return *stored || !Spot(item)(); });
        co_return *stored;
    }
    void Learnt() override { LogGameEvent("FTUE_wardrobe_tutorial_end"); }

private:
    // Searches outwards from cell (4, 3). Boxes, cases and currency are passed over, so the lesson
    // doesn't ask the player to put those away.
    GridItemPtr FindInTheMiddle() const {
        auto fits = [](const BaseGridItem& item) {
            return !item.IsBoxItem() && !dynamic_cast<const CaseItemConfig*>(&item.ConfigData()) &&
                   item.ConfigData().ItemDepartmentType != ItemDepartmentType::Currency;
        };
        return _gridDataProvider->GetNearestItem<BaseGridItem>({4, 3}, fits, 2);
    }
    Inject<IWardrobeConfiguration> _configuration;
    Inject<IStorageDataProvider> _wardrobe;
};

// The first tidy-up is free. Then players see the popup that the button opens from now on.
class TidyUpTutorialHandler : public BaseTutorialHandler {
public:
    int32_t MinEpisode() const override {
        return _ftueDataProvider->GetEpisodeReleaseForFeature(FeatureType::TidyUp).value_or(0);
    }
    void SetTriggers() override {
        TasksObserver::AddListener<TaskEvent::TaskCompleted>(this, [this](const TaskCompleteData& task) {
            // The last task of an episode doesn't start the lesson, however full the board is.
            if (!_tasks->IsLastTaskInEpisode(task.OptionId) && IsMessy()) StartTutorial();
        });
    }

    Task<bool> Teach() override {
        static constexpr const char *Started = "FTUE_tidy_tutorial_started", *Tidied = "FTUE_first_tidy";
        auto tidied = _scope->Heard<ItemEvent::ItemsReorganized>();
        LogGameEvent(Started);
        StopPlay();
        _scope->BlockPopups();
        ShowButton(Started);
        // Also ends when there is nothing left to tidy, and then the lesson isn't done.
        co_await When([&] { return *tidied || !IsMessy(); });
        if (!*tidied) co_return false;
        LogGameEvent(Tidied);
        // Removes the dark, the hand, and also the locks and the popup block. That is why the next
        // lines block popups and play again, this time letting through the popup that the button
        // will open.
        _scope->GiveBack();
        _scope->BlockPopups(PopupType::TidyUp); // praise for the challenge comes after the lesson
        StopPlay();
        co_await RealSeconds(3); // the player looks at the tidy board

        // The lesson's key is also the name of this dialogue, so the two have to change together.
        ShowButton(Key());
        auto isOpen = [this] { return _popupManager->IsPresentingPopupOfType(PopupType::TidyUp); };
        co_await When(isOpen);
        // Clears the dark and the speaker away from the open popup. The block is then renewed with
        // the same exception.
        _scope->GiveBack();
        _scope->BlockPopups(PopupType::TidyUp);
        co_await RealSeconds(2); // the player reads the popup
        _scope->ComeAbovePopups();
        _scope->TapAt(Scenes::Root()->Find("tidyUp/panel/close"));
        co_await When([=] { return !isOpen(); });
        co_return true;
    }

private:
    // Boxes don't count: 35 items with 6 boxes among them make 29 things, one too few. Teach()
    // uses this both to start and to notice that the reason for the lesson is gone.
    bool IsMessy() const {
        static constexpr size_t Enough = 30;
        auto things = _gridDataProvider->GetGridItems<BaseGridItem>([](auto& item) { return !item.IsBoxItem(); });
        return things.size() >= Enough && _gridDataProvider->CanTidyUp();
    }
    // Both locks last until GiveBack(), so this has to be called again after it.
    void StopPlay() {
        _scope->Hold(TutorialFlags::ClaimGrayed.Hold());
        _scope->Hold(_gridDataProvider->BlockMergesAndDrag());
    }
    // The dark takes touches, so the button is lifted above it and remains the one thing here to
    // tap.
    void ShowButton(const std::string& dialogue) {
        auto button = FindTagged(UiTagType::TidyUp);
        _scope->Darken(true);
        _scope->Say(dialogue);
        _scope->Lift(button);
        _scope->TapAt(button);
    }
    Inject<ITasksDataProvider> _tasks;
    Inject<IPopupManager> _popupManager;
};

} // namespace

void AddRoomLessons(Services& services) {
    // This key differs from the one that Teach() saves at the start, and CanTryToTriggerTutorial()
    // checks that other one.
    AddLesson<ItemSellTutorialHandler>(services, "FTUE_sell_items_tutorial_ended");
    AddLesson<FullBoardTutorialHandler>(services, "first_full_board");
    AddLesson<TidyUpTutorialHandler>(services, "FTUE_tidy_tutorial_complete");
}
