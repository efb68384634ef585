// Helps developers to try out the board.
#include "Domains/Data/Items/ItemPopups.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/GameBoard/Views/GameManager.h"

// Finds all pairs before the first merge, so that each thing goes up only one rank.
void GameManager::AutoMergeEverything(const Ref<IInteractable>& control) {
    std::vector<std::pair<GridItemPtr, std::vector<GridItemPtr>>> partners;
    for (auto& item : _gridDataProvider->GetItems())
        partners.emplace_back(item, _gridDataProvider->GetItemsMergeableWith(item));
    std::set<GridItemPtr> gone;
    auto isThere = [&](const GridItemPtr& item) { return !gone.contains(item); };
    for (auto& [item, others] : partners) {
        // An item that has already merged gets the end iterator and is skipped, and a partner must
        // be unused too. If A, B and C can all merge with each other, A takes B, B is skipped, and
        // C finds both others gone and stays.
        auto partner = isThere(item) ? std::ranges::find_if(others, isThere) : others.end();
        if (partner != others.end() && _gridDataProvider->TryMergeItemsAt(item->Coordinates, (*partner)->Coordinates))
            gone.insert({item, *partner});
    }
    if (!control) return;
    // Without a single merge the control stays enabled. Otherwise it is disabled here and comes
    // back two real seconds later, if it still exists by then.
    control->ToggleInteractable(gone.empty());
    After(RealSeconds(2), [control] {
        if (control) control->ToggleInteractable(true);
    });
}

void GameManager::ShowEmptyCasePopup() {
    for (auto& view : AllViews()) {
        auto item = std::dynamic_pointer_cast<CaseGridItem>(view->GridItem());
        // Only a case whose status is OutOfItems counts, and the return below ends the search at
        // the first one.
        if (!item || item->CurrentStatus() != ItemCaseChargingStatus::OutOfItems) continue;
        return Inject<IPopupManager>()->PresentAbove(PopupType::EmptyCase, std::make_shared<EmptyCasePopupData>(item));
    }
}
