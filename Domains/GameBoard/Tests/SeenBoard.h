/*
 * Connects the board's rules to the real GameManager view, so that tests can compare items with
 * their pictures. The constructor registers the services, starts them and subscribes to the
 * board's signals; Open then creates the screen and the view. From there each change on the board
 * travels through a signal to the matching call on View. A test changes the board, lets frames run
 * with Wait, and calls CheckPictures to see whether both sides still agree.
 */
#pragma once
#include "Domains/Assets/Views/SpriteAssetProvider.h"
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Popups/PopupPriority.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "Domains/GameBoard/Views/GameManager.h"
#include "Domains/Input/InputService.h"
#include "Domains/Items/Tests/Studio.h"
#include "Domains/Location/ViewContainerService.h"
#include "Domains/Location/ViewLockService.h"
#include "Domains/Location/ViewServices.h"
#include "Domains/Popups/PopupsResourcesConfiguration.h"
#include "Domains/Popups/Views/PopupManager.h"
#include "Domains/Tutorial/FtueDataProvider.h"
#include "engine/core/Log.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/scene/Canvas.h"

// Answers for the parts of the game around the board with fixed, simple values. Tests steer it
// through Needed and Visuals.
struct SeenNeighbours : INeededItems, ICurrentEpisode, IItemVisualConfigProvider, IPopupsConfiguration, IOneTimeBool {
    std::set<int32_t> Needed;
    ItemVisualConfiguration Visuals;
    int32_t CurrentEpisodeId() const override { return 1; }
    bool IsDataReady() const override { return true; }
    bool IsNeeded(int32_t id) const override { return Needed.contains(id); }
    std::vector<int32_t> GetCurrentEpisodeNeededItems() const override { return {Needed.begin(), Needed.end()}; }
    // Counts each needed item as missing, whatever lies on the board.
    std::vector<int32_t> GetMissingItems() const override { return GetCurrentEpisodeNeededItems(); }
    const ItemVisualConfiguration& VisualConfiguration() const override { return Visuals; }
    int GetPopupPriority(PopupType, int otherwise) const override { return otherwise; }
    void CompleteByKey(const std::string&) override {}
    // Stays false even after CompleteByKey, so one-time steps look new on each query.
    bool IsCompletedKey(const std::string&) override { return false; }
    void ResetByKey(const std::string&) override {}
};

// The board as players see it, with the game's own templates. Rules and pictures are connected, touches aren't.
struct SeenBoard : BoardRules, Owner {
    // Declared before Seen, since members are destroyed in reverse order and the services are
    // offered this object.
    SeenNeighbours Around;
    TutorialSaveData SavedLessons;
    Services Seen;
    LogCatcher Log;
    InputService* Input;
    Ref<Object> Screen;
    Ref<GameManager> View;

    SeenBoard() {
        // Sets only the values for dragging, moving and merging; the other visual settings keep
        // their defaults.
        auto& move = Around.Visuals.ItemBehaviorConfig;
        move.MinDragDistance = 0.08f;
        move.MoveConfig = {14, Ease::OutSine};
        Around.Visuals.ItemMergeConfig.MergeDuration = {0.13f, Ease::OutSine};
        // Around goes in first and Start comes last, so the whole set is registered before any
        // service starts.
        Seen.Offer<INeededItems, ICurrentEpisode, IItemVisualConfigProvider, IPopupsConfiguration, IOneTimeBool>(
            Around);
        Seen.Add<ApplicationLifeCycleService, IApplicationLifeCycleService, IApplicationNotifications>();
        Input = &Seen.Add<InputService, IInputService, IInputIdleTimer>();
        Seen.Add<ViewContainerService, IViewContainerService>();
        Seen.Add<ViewLockService, IViewLockService>();
        Seen.Add<ViewTagService, IViewTagService>();
        Seen.Add<PopupsResourcesConfiguration, IPopupsAssetsProvider>();
        Seen.Add<PopupManager, IPopupManager>();
        Seen.Add<SpriteAssetProvider, IItemsAssetsProvider, IAddressableSpriteAssetProvider>();
        Seen.Add<FtueDataProvider, IFtueDataProvider>().LoadSavedData(SavedLessons);
        Seen.Start();
        Join();
    }
    // Runs before the members are destroyed, so the scene's objects go while the services and the
    // board still exist.
    ~SeenBoard() { World::DestroyAll(); }

    void Open() {
        Screen = Create("screen");
        Screen->Add<Canvas>();
        View = Instantiate<GameManager>("board/board", Screen);
        RunFrames(1);
    }
    // The handlers capture this and read View only when a signal comes. That lets the constructor
    // subscribe before Open has created the view.
    void Join() {
        Listen(Board.ItemAdded, [this](const GridItemPtr& item, Int2 cell) { View->AddViewFor(item, cell); });
        // Unlike an added item, a spawned one has a source cell, which the view gets as well.
        Listen(Board.ItemSpawned,
               [this](const GridItemPtr& item, Int2 cell, Int2 source) { View->SpawnViewFor(item, cell, source); });
        Listen(Board.ItemRemoved, [this](Int2 cell) { View->RemoveViewAt(cell, true); });
        Listen(Board.ItemsMerged, [this](Int2 source, Int2 target, const GridItemPtr& result) {
            View->MergeItems(source, target, result);
        });
        Listen(Board.ItemMoved, [this](const GridItemPtr& item, Int2 cell) { View->MoveItemTo(item, cell, {}); });
        Listen(Board.ItemsSwapped, [this](const GridItemPtr& a, Int2 fromA, const GridItemPtr& b, Int2 fromB) {
            View->SwapViews(a, fromA, b, fromB);
        });
    }
    Ref<BaseGridItemView> ViewAt(Int2 cell) const { return View->ViewOf(Board.GetItemAt(cell)); }
    // Counts 60 frames to a second and cuts off the rest: 0.13 seconds become 7 frames, and less
    // than a sixtieth runs none.
    static void Wait(float seconds) { RunFrames(int(seconds * 60)); }

    // Checks that every thing on the board has one picture on its own cell, and that there are no others.
    void CheckPictures() {
        // Gives running animations a second to end; a merge takes 0.13 seconds.
        Wait(1);
        for (auto& item : Board.GetItems()) {
            auto view = View->ViewOf(item);
            REQUIRE(view);
            CHECK(Length(view->CurrentWorldPosition() - View->GetAdjustedWorldPosition(item->Coordinates)) < 0.01f);
            CHECK(item->Interactable);
        }
        // The loop starts from the items and can't notice a picture without one. A leftover shows
        // up only in this count.
        CHECK(Screen->All<BaseGridItemView>().size() == Board.GetItems().size());
    }
};
