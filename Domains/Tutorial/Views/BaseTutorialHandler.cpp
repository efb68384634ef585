/*
 * Holds the steps that lessons share: testing whether they may start, waiting for taps, showing
 * gifts and finding room on the board. What a step shows or listens to goes through the lesson's
 * scope, so these steps need a running lesson. The factory completes each new lesson with its key
 * and manager.
 */
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Tutorial/Views/TutorialManager.h"

bool BaseTutorialHandler::CanTryToTriggerTutorial(int32_t episode) {
    auto isDone = [this](const std::string& key) { return _ftueDataProvider->IsCompletedKey(key); };
    return episode >= MinEpisode() && _ftueDataProvider->FinishedTutorial() &&
           std::ranges::all_of(_dependencies, isDone);
}

bool BaseTutorialHandler::StartTutorial() { return _ftueManager->StartTutorial(*this); }

Ref<Object> BaseTutorialHandler::FindTagged(UiTagType tag) {
    auto tagged = Inject<IViewTagService>()->Get(tag);
    return tagged && tagged->Container()->ActiveInTree() ? tagged->Container() : Ref<Object>();
}

Task<> BaseTutorialHandler::TapNext(std::function<bool()> isOver) {
    co_await RealSeconds(1);
    auto& hint = _scope->Hint();
    // The listener belongs to the scope and can outlast this coroutine, so the flag is shared and
    // not a local variable.
    auto tapped = std::make_shared<bool>(false);
    _scope->Listen(hint.Tapped, [tapped] { *tapped = true; });
    hint.ToggleTapButton(true);
    _scope->TapAt(hint.GetObject().Find("tapButton/besideText"));
    co_await When([=] { return *tapped || isOver(); });
    hint.ToggleTapButton(false);
    _scope->StopHand();
}

Task<bool> BaseTutorialHandler::ShowGifts(std::string dialogueKey) {
    Ref<Object> tile;
    // The test also stores the tile, so the one that ended the wait is the one that is lifted.
    if (!co_await Until([&] { return bool(tile = FindTagged(UiTagType::Gift)); }, RealSeconds(5))) co_return false;
    _scope->Darken(true);
    _scope->Say(dialogueKey);
    _scope->Lift(tile);
    _scope->TapAt(tile);
    co_return true;
}

std::optional<Int2> BaseTutorialHandler::FindRoomBeside(const GridItemPtr& item) {
    auto cells = _gridDataProvider->GetNeighborCoordinates(item->Coordinates);
    // Sorts by X, then by falling Y. Around {2, 2} that gives {1, 2}, {2, 3}, {2, 1}, {3, 2}.
    std::ranges::sort(cells, {}, [](Int2 cell) { return std::pair(cell.X, -cell.Y); }); // up comes before down
    for (auto cell : cells)
        if (_gridDataProvider->IsFreeSpace(cell)) return cell;
    auto free = _gridDataProvider->GetEmptyCells();
    for (auto cell : cells) {
        auto neighbour = _gridDataProvider->GetItemAt(cell);
        // Boxes stay where they are, and without a free cell nobody can move. If no neighbour
        // gives way, the result is empty.
        if (free.empty() || !neighbour || neighbour->IsBoxItem()) continue;
        if (_gridDataProvider->MoveItemTo(neighbour, EnumerableExtensions::RandomItem(free))) return cell;
    }
    return {};
}

// Key and manager are set after construction, so a lesson's constructor can't use them yet.
std::unique_ptr<BaseTutorialHandler> TutorialFactory::MakeHandler(TutorialManager& manager) const {
    auto lesson = _make();
    lesson->_key = _key;
    lesson->_ftueManager = &manager;
    return lesson;
}
