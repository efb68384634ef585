/*
 * Tells the player when an empty case will give again. ShowTimeOf sends the time as a text hint at
 * the item's place, while ShowEmptyCasePopup prefers the popup and falls back to the same text.
 */
#include "Domains/GameBoard/Utils/CaseTimeHint.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Items/ItemPopups.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/UI/StandInHint.h"
#include "Domains/Data/UI/UIEvents.h"

std::string CaseTimeHint::TimeLeftOf(const CaseGridItem& item) {
    // Rounds up, so 0.2 seconds left still read as one second, not zero.
    return TimeUtils::FormatSecondsToTimeString(std::ceil(item.CurrentTime()));
}

Vec2 CaseTimeHint::PlaceOf(const BaseGridItem& item) {
    // Returns from the first board found; without one the place is the origin.
    for (auto* board : Services::All<IGridViewDataProvider>()) return board->GetAdjustedWorldPosition(item.Coordinates);
    return {};
}

void CaseTimeHint::ShowEmptyCasePopup(const std::shared_ptr<CaseGridItem>& item) {
    if (ShowHintInPlaceOf(PopupType::EmptyCase, TimeLeftOf(*item), PlaceOf(*item))) return;
    Inject<IPopupManager>()->PresentAbove(PopupType::EmptyCase, std::make_shared<EmptyCasePopupData>(item));
}

void CaseTimeHint::ShowTimeOf(const CaseGridItem& item) {
    UiEventsObserver::FireEvent<UIEvents::UiShowTextHint>(UiHintEventData{TimeLeftOf(item), PlaceOf(item)});
}
