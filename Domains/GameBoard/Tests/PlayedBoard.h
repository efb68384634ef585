/*
 * Lets tests play the complete board with touches but without a scene. Touches are fired as input
 * events, pass through the real input service, controller and release handlers, and end in a view
 * that just keeps positions. That view applies changes at once, so a test can check the result
 * without running frames. The set-up order matters: first the rules and lessons, then the services
 * that use them, then the catalogue, the balances and the player. A test opens the board after
 * placing its things, and only then touches them.
 */
#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/GameBoard/GridController.h"
#include "Domains/GameBoard/Handlers/BoosterItemReleaseHandler.h"
#include "Domains/GameBoard/Handlers/CaseItemReleaseHandler.h"
#include "Domains/GameBoard/Handlers/ItemReleaseHandlers.h"
#include "Domains/Input/InputService.h"
#include "Domains/Tasks/Tests/Studio.h"
#include "Domains/Tutorial/FtueDataProvider.h"

// A board without pictures. Cells have a size of one unit, and the corner of the first one is the origin.
struct BlindView : IGridView {
    struct Item : Owner, IGridItemView {
        GridItemPtr Shown;
        Vec2 At;
        const GridItemPtr& GridItem() const override { return Shown; }
        Vec2 CurrentWorldPosition() const override { return At; }
    };
    // References to views hold plain addresses, so the items are allocated one by one. They stay
    // in place when the vector grows.
    std::vector<std::unique_ptr<Item>> Views;
    GridItemPtr Framed, Touched;
    // Holds the callback of the last tidy-up. A test calls it to decide when the tidy-up ends.
    std::function<void()> EndTidyUp;
    int FullBoards = 0, Reveals = 0;

    // Cell {2, 3} has its middle at {2.5, 3.5}. Flooring this gives the cell again, which the
    // searches by position rely on.
    static Vec2 Middle(Int2 cell) { return cell.ToFloat2(0.5f, 0.5f); }
    Item* Find(const GridItemPtr& item) const {
        for (auto& view : Views)
            if (view->Shown == item) return view.get();
        return nullptr;
    }
    // An item without a view gives an empty reference, so callers can pass on the result of Find
    // unchecked.
    GridItemViewRef RefTo(Item* view) const { return view ? GridItemViewRef(view, view->Life()) : GridItemViewRef(); }
    GridItemViewRef AddViewFor(const GridItemPtr& item, Int2 cell) override {
        auto& view = Views.emplace_back(std::make_unique<Item>());
        view->Shown = item;
        view->At = Middle(cell);
        return RefTo(view.get());
    }
    // There is no flight: the view appears in its target cell at once, and the cell it comes from
    // is ignored.
    GridItemViewRef SpawnViewFor(const GridItemPtr& item, Int2 cell, Int2) override { return AddViewFor(item, cell); }
    // Counts cells, not calls: one call with three cells adds 3.
    void RevealGridCells(int32_t, const std::vector<Int2>& cells, bool) override { Reveals += int(cells.size()); }
    void RemoveViewAt(Int2 cell, bool) override {
        // Compares the item's own coordinates, not the position of its view. A view that was
        // dragged elsewhere is therefore still found by the cell its item belongs to.
        std::erase_if(Views, [&](auto& view) { return view->Shown->Coordinates == cell; });
    }
    // Touching an empty place stores null, and the drags after it then move nothing.
    void OnItemClick(Vec2 position) override { Touched = GridItemAt(position); }
    void OnDrag(Vec2 position) override {
        if (auto* view = Find(Touched)) view->At = position;
    }
    // Searches by where the views are now, so a dragged thing is found under the finger. If two
    // views are over the same cell, the one added first wins.
    GridItemPtr GridItemAt(Vec2 position) const {
        for (auto& view : Views)
            if (Int2::Floored(view->At) == Int2::Floored(position)) return view->Shown;
        return nullptr;
    }
    // The cells passed in are ignored. Both items must already have their new coordinates when
    // this is called, or their views go back to the old places.
    void SwapViews(const GridItemPtr& a, Int2, const GridItemPtr& b, Int2) override {
        MoveItemTo(a, a->Coordinates, {});
        MoveItemTo(b, b->Coordinates, {});
    }
    // The target is cleared before the result is added. In the other order, the removal would also
    // delete the new view if the result already has the target's coordinates.
    void MergeItems(Int2 source, Int2 target, const GridItemPtr& result) override {
        RemoveViewAt(source, true);
        RemoveViewAt(target, true);
        AddViewFor(result, target);
    }
    // The callback is dropped, so a test can't rely on anything that would happen at the end of a
    // move.
    void MoveItemTo(const GridItemPtr& item, Int2 cell, std::function<void()>) override {
        if (auto* view = Find(item)) view->At = Middle(cell);
    }
    // The views jump to their new cells immediately, but the end isn't reported until the test
    // calls EndTidyUp.
    void ReorganizeGrid(const GridLayout& layout, std::function<void()> onComplete) override {
        for (auto& [cell, item] : layout) MoveItemTo(item, cell, {});
        EndTidyUp = std::move(onComplete);
    }
    void TriggerFullBoard(bool, const std::string&) override { ++FullBoards; }
    void PlayBoardBoosterAnimations(Int2, const std::vector<GridItemViewRef>&) override {}
    std::vector<GridItemViewRef> GetAllGridItems() const override {
        std::vector<GridItemViewRef> all;
        for (auto& view : Views) all.push_back(RefTo(view.get()));
        return all;
    }
    void HighlightGridItem(const GridItemPtr& item) override { Framed = item; }
    Vec2 GridCellSize() const override { return {1, 1}; }
    GridItemViewRef GetViewFor(const GridItemPtr& item) const override { return RefTo(Find(item)); }
    // Gives the corner of the cell, while the adjusted position is its middle: {2, 3} against
    // {2.5, 3.5}.
    Vec2 GetWorldPosition(Int2 cell) const override { return cell.ToFloat2(); }
    Vec2 GetAdjustedWorldPosition(Int2 cell) const override { return Middle(cell); }
    Int2 GetCoordinatesFromWorldPosition(Vec2 position) const override { return Int2::Floored(position); }
};

// Other services that the board needs.
struct BoardNeighbours : IPlayerBehavior, IItemVisualConfigProvider {
    ::PlayerHistory Player;
    ItemVisualConfiguration Visuals;
    ::PlayerHistory& History() override { return Player; }
    const ItemVisualConfiguration& VisualConfiguration() const override { return Visuals; }
};

// Remembers which popups were requested.
struct AskedPopups : IPopupManager {
    std::vector<PopupType> Asked;
    using Type = PopupType;
    using Types = std::vector<PopupType>;
    // Remembers the type even though nothing opens. Popups that are merely queued leave no trace
    // in the list.
    void PresentPopup(Type type, PopupDataPtr, int, PopupPresentationMode) override { Asked.push_back(type); }
    void EnqueuePopup(Type, PopupDataPtr, int, PopupPresentationMode) override {}
    void ClosePopup(Type) override {}
    void DestroyPopup(Type) override {}
    void CancelOpenAction(Type) override {}
    void CancelPopupsQueue() override {}
    void CancelPendingPopupsOfType(Type) override {}
    // The queries answer as if no popup were open, waiting or blocked, so a request for a popup
    // doesn't hold up the play that follows.
    std::optional<Type> CurrentPresentedPopup() const override { return {}; }
    bool IsPresentingAnyPopup() const override { return false; }
    bool IsPresentingPopupOfType(Type) const override { return false; }
    bool IsPresentingAnyPopupOfTypes(const Types&) const override { return false; }
    int GetPendingPopupsCount() const override { return 0; }
    bool IsPopupBlocked(Type) const override { return false; }
    void BlockPopupsOfType(Type) override {}
    void UnblockPopupsOfType(Type) override {}
    void BlockAllPopupsExcept(const Types&) override {}
    void UnblockAllPopupsExcept(const Types&) override {}
    void BlockCloseForPopupsOfType(Type) override {}
    void UnblockCloseForPopupsOfType(Type) override {}
    void UnblockClosePopups() override {}
    bool IsCloseBlocked(Type) const override { return false; }
    void Register(Type, Ref<IPopup>) override {}
    void Unregister(Type) override {}
};

struct PlayedCatalogue : SmallCatalogue {
    PlayedCatalogue() {
        using Type = ItemCollectionType;
        Chain(ItemDepartmentType::Currency, Type::Stars, 5);
        // This changes the first booster that the base class created, so it relies on there being
        // one. The loop below adds six more, two ranks for each of three kinds.
        BoosterItemConfigurations.front().ItemOutput = 30;
        for (auto kind : {Type::CaseBoosters, Type::UnlimitedEnergyBooster, Type::ItemRankBooster})
            for (int32_t rank : {1, 2}) {
                // The reference is valid until the next emplace_back, which may move the whole
                // vector. Each booster is therefore finished within its own pass.
                auto& booster = BoosterItemConfigurations.emplace_back();
                Fill(booster, ItemDepartmentType::Currency, kind, rank);
                booster.ItemType = ItemCollectionGroupType::Boosters;
                booster.ItemOutput = 3;
            }
    }
};

// Touches on the board and their effects. The rules must exist before this.
struct PlayedTouches {
    BoardNeighbours Around;
    AskedPopups Popups;
    BlindView View;
    // Declared after the neighbours, popups and view that are offered to it. Members are destroyed
    // in reverse order, so these outlive the services that use them.
    Services Play;
    InputService& Input = Play.Add<InputService, IInputService, IInputIdleTimer>();
    GridController& Controller;

    // AddBoard runs before this body, so the handlers and the controller are already added when
    // the neighbours are offered. Start comes after both, when all services are in place.
    explicit PlayedTouches(INeededItems& needed) : Controller(AddBoard()) {
        Play.Offer<IPlayerBehavior, IItemVisualConfigProvider>(Around);
        Play.Offer<IPopupManager>(Popups);
        Play.Offer<INeededItems>(needed);
        // Drag distances are measured in cells here, as a cell is one unit wide. A tenth of a cell
        // separates a tap from a drag.
        Around.Visuals.ItemBehaviorConfig.MinDragDistance = 0.1f;
        Play.Start();
        Input.LockInput(false);
    }
    // Takes the view away from the controller while both still exist.
    ~PlayedTouches() { Controller.BindView(nullptr); }
    GridController& AddBoard() {
        Play.Add<GridItemReleaseHandler, IGridItemStrategy>();
        Play.Add<BoosterItemReleaseHandler, IGridItemStrategy>();
        Play.Add<CaseItemReleaseHandler, IGridItemStrategy>();
        Play.Add<GoodyBagItemReleaseHandler, IGridItemStrategy>();
        Play.Add<CurrencyItemReleaseHandler, IGridItemStrategy>();
        Play.Add<GiftPackItemReleaseHandler, IGridItemStrategy>();
        // The controller is returned as a reference, but Play owns it.
        return Play.Add<GridController, IGridController, IGridCurrencyItemCollector>();
    }
    void Open() { // opens the scene with the items on the board
        // Opening again starts from an empty list. Otherwise each item would get a second view.
        View.Views.clear();
        Controller.BindView(&View);
        for (auto& item : Inject<IGridDataProvider>()->GetItems()) View.AddViewFor(item, item->Coordinates);
    }
    void Press(Vec2 at) { InputObserver::FireEvent<InputEvent::Click>(at); }
    void MoveTo(Vec2 at) { InputObserver::FireEvent<InputEvent::Drag>(InputDragData{at, {}, false}); }
    void LetGo(Vec2 at) { InputObserver::FireEvent<InputEvent::Release>(InputReleaseData{at, {}, false}); }
    // The first move stays at the starting point, so the drag begins with no distance and then
    // jumps to its goal. For a tap, all four events have the same position.
    void DragAt(Vec2 from, Vec2 to) { Press(from), MoveTo(from), MoveTo(to), LetGo(to); }
    void Drag(Int2 from, Int2 to) { DragAt(View.Middle(from), View.Middle(to)); }
    void Tap(Int2 cell) { Drag(cell, cell); }
};

struct PlayedLessons : GameRules {
    TutorialSaveData SavedLessons;
    FtueConfiguration Settings;
    Services Teaching;
    FtueDataProvider& Lessons = Teaching.Add<FtueDataProvider, IFtueDataProvider>();
    PlayedLessons() { Lessons.LoadSavedData(SavedLessons); }
};

// The complete rules of the board, played by touches.
struct PlayedBoard : PlayedLessons, PlayedTouches {
    // The base classes are built in the order of their declaration, so Tasks already exists when
    // the touches offer it as a service. The player is loaded last, when the catalogue and the
    // balances are filled.
    PlayedBoard() : PlayedTouches(Tasks) {
        Items.Init(PlayedCatalogue());
        Balances.CurrenciesBalance = {
            {CurrencyType::Energy, 100}, {CurrencyType::Coins, 0}, {CurrencyType::Gems, 0}, {CurrencyType::Xp, 0}};
        LoadPlayer();
    }
    // Writes straight into the balances and adds the currency if it is missing. Nothing is paid or
    // collected through the rules.
    void Set(CurrencyType currency, uint32_t amount) { Balances.CurrenciesBalance[currency] = amount; }
    int32_t IdAt(Int2 cell) const { // returns 0 if the cell is empty
        auto item = Board.GetItemAt(cell);
        return item ? item->Id() : 0;
    }
};
