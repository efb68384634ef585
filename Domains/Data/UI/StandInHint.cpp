#include "Domains/Data/UI/StandInHint.h"
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/core/Log.h"

bool ShowHintInPlaceOf(PopupType popup, const std::string& text, Vec2 position) {
    static std::set<PopupType> told;
    for (auto* views : Services::All<IPopupsAssetsProvider>())
        if (views->GetPopup(popup)) return false;
    if (told.insert(popup).second) LogInfo("No view yet for the popup " + AnalyticsName(popup), "Popups");
    UiEventsObserver::FireEvent<UIEvents::UiShowTextHint>(UiHintEventData{text, position});
    return true;
}
