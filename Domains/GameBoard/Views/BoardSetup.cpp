// The beginning and the end of the board scene, and animations of the whole board.
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Items/Interfaces/IGridController.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/GameBoard/Views/GameManager.h"
#include "Domains/Items/Views/SpawningGridItemView.h"

void GameManager::Start() {
    // The views are made first, so that whoever hears the events below or gets this object from
    // OnSetupReference finds a filled grid.
    SetUpBoard();
    if (_taskController) _taskController->ShowEpisodeTasks();
    Listen(_gridDataProvider->ItemSelected, &GameManager::SelectItem);
    TasksObserver::FireEvent<TaskEvent::TaskVerifyAvailableItems>();
    BoardObserver::FireEvent<BoardEvent::BoardSetup>();
    OnSetupReference(this);
}

void GameManager::Destroyed() {
    for (auto* controller : Services::All<IGridController>()) controller->BindView(nullptr);
    // The scope offers the task controller by reference, so it has to be disposed before the
    // controller is deleted in the next line.
    _scope.Dispose();
    _taskController.reset();
}

void GameManager::SetUpBoard() {
    _gridDataProvider->RemoveAllRestrictions();
    auto items = _gridDataProvider->GetItems();
    bool few = std::ranges::count_if(items, [](auto& item) { return !item->IsBoxItem(); }) <= _firstThings;
    // This is later than the delay of the furthest cell, whose X + Y is Width + Height - 2. So
    // when there are few items they follow after all the boxes: with the default delays the first
    // comes 0.12 seconds after this point, the second 0.24 seconds after it, and so on.
    float last = _appearDelay * float(IGridDataProvider::Width + IGridDataProvider::Height);
    for (auto& item : items) {
        if (ViewOf(item)) continue; // the item was added while the scene was opening
        auto view = AddView(item, item->Coordinates);
        if (!view) continue;
        if (few && !item->IsBoxItem()) view->Appear(last += _firstDelay);
        else view->Appear(_appearDelay * float(item->Coordinates.X + item->Coordinates.Y));
    }
    DrawBoxGroups();
}

// ---- closed cells

void GameManager::DrawBoxGroups() {
    // The key is the episode that unlocks the boxes. A group is created together with its first
    // box, so DrawBoxGroup can rely on front().
    std::map<int32_t, std::vector<Ref<BoxBaseGridItemView>>> groups;
    for (auto& view : AllViews())
        if (auto* box = dynamic_cast<BoxBaseGridItemView*>(view.Get()))
            groups[static_cast<BoxGridItem&>(*box->GridItem()).UnlockEpisode()].push_back(box);
    for (auto& [episode, boxes] : groups) DrawBoxGroup(episode, boxes);
}

void GameManager::DrawBoxGroup(int32_t episode, const std::vector<Ref<BoxBaseGridItemView>>& boxes) {
    auto& first = static_cast<BoxGridItem&>(*boxes.front()->GridItem());
    if (first.AssetId == 1) return;
    Vec2 middle;
    // Each position adds its share of the average, so boxes at x 1 and x 3 give a middle of x 2.
    for (auto& box : boxes) middle = middle + box->TargetPosition() * (1 / float(boxes.size()));
    auto item = _gridDataProvider->CreateBoxItem(&first.ConfigData(), GetCoordinatesFromWorldPosition(middle));
    auto view = _gameBoardItemsFactory->CreateBoxGroupItem(first.AssetId, item);
    // This comes before HideUi, so that the single boxes keep their UI when there is no picture
    // for the group.
    if (!view) return;
    view->SetPositionImmediately(middle);
    item->SetUnlockEpisode(episode);
    for (auto& box : boxes) box->HideUi();
    // The view of the group is kept only here and not in _gameGrid. AllViews, ViewOf and the waves
    // therefore don't meet it, and RevealGridCells has to destroy it.
    _groupedBoxItems.emplace(episode, view);
}

void GameManager::RevealGridCells(int32_t unlockEpisode, const std::vector<Int2>& cells, bool animate) {
    _gridRevealer->RevealCells(cells, animate);
    auto group = _groupedBoxItems.find(unlockEpisode);
    // Episodes for which DrawBoxGroup made no picture end here, after their cells have been
    // revealed.
    if (group == _groupedBoxItems.end()) return;
    Destroy(group->second);
    _groupedBoxItems.erase(group);
}

// ---- the wave of hops that runs over the board from a cell

float GameManager::PlayWave(Int2 centre, const std::vector<GridItemViewRef>& without) {
    auto rings = _gameGrid.GetNeighborsInIterations(centre, IGridDataProvider::Height);
    for (size_t ring = 0; ring < rings.size(); ++ring) {
        std::erase_if(rings[ring], [&](auto& view) { return std::ranges::count(without, GridItemViewRef(view)); });
        // The views move into the closure because it can run long after this method has returned.
        // Only the inner list is emptied, so rings.size() still holds for the result below.
        auto hop = [views = std::move(rings[ring])] {
            for (auto& view : views) {
                if (!view) continue; // the item has been removed since
                view->ShowBoardBumpAnimation();
                if (auto* caseView = dynamic_cast<CaseGridItemView*>(view.Get())) caseView->AnimateTimer();
            }
        };
        if (ring == 0) hop();
        else After(GameSeconds(float(ring) * _ringDelay), hop);
    }
    // Leaves some time after the last ring has started. With 5 rings and a delay of 0.1 seconds
    // the last one starts after 0.4 seconds, and the result is 0.6.
    return float(rings.size() + 1) * _ringDelay;
}

void GameManager::PlayBoardBoosterAnimations(Int2 centre, const std::vector<GridItemViewRef>& without) {
    // The lock also marks a running wave, so a second booster in that time starts no wave of its
    // own.
    if (_boosterWaveLock) return;
    _boosterWaveLock = _inputService->LockInput();
    After(RealSeconds(PlayWave(centre, without)), [this] { _boosterWaveLock.reset(); });
}

// Ignores the duration and takes no input lock, so players can go on while this wave runs.
void GameManager::AnimateBoard() { PlayWave({0, 0}, {}); }
