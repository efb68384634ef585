/*
 * Shows short texts above board cells for popups that have no view yet, and for cases that run out
 * of items. Both ways end in ShowHint, which sends one hint event for each registered board and
 * none without a board.
 */
#include "Domains/GameBoard/Utils/StandInHint.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/core/Log.h"

static void ShowHint(const std::string& text, Int2 cell) {
    for (auto* board : Services::All<IGridViewDataProvider>())
        UiEventsObserver::FireEvent<UIEvents::UiShowTextHint>(
            UiHintEventData{text, board->GetAdjustedWorldPosition(cell)});
}

bool ShowHintInPlaceOf(PopupType popup, const std::string& text, Int2 cell) {
    // Kept for the whole run, so each popup is logged once, however often its hint appears.
    static std::set<PopupType> told;
    for (auto* views : Services::All<IPopupsAssetsProvider>())
        if (views->GetPopup(popup)) return false;
    if (told.insert(popup).second) LogInfo("No view yet for the popup " + AnalyticsName(popup), "GameBoard");
    ShowHint(text, cell);
    return true;
}

std::string TimeLeftOf(const CaseGridItem& item) { return TimeUtils::FormatSecondsToTimeString(std::ceil(item.CurrentTime())); }

void CaseTimeHint::Start() {
    ItemObserver::AddListener<ItemEvent::ItemCaseOutOfItems>(this, [](const GridItemPtr& item) {
        // The event carries a general grid item; anything that isn't a case is ignored.
        if (auto* empty = dynamic_cast<CaseGridItem*>(item.get())) ShowHint(TimeLeftOf(*empty), item->Coordinates);
    });
}
