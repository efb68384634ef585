#include "Domains/Calendar/CalendarService.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Scene/SceneEvent.h"
#include "Domains/Data/Support/DebugEvents.h"

void CalendarService::Start() {
    SceneObserver::AddListener<SceneEvent::SceneLoaded>(this, [this](SceneType) { PlayerCame(); });
    DebugObserver::AddListener<DebugEvents::DebugCalenderDay>(this, &CalendarService::SetDayDebug);
    _applicationLifeCycleService->RegisterHandler(this);
}

void CalendarService::Tick(float) { // the game may stand open for days
    if (int64_t noon = TimeUtils::GetNextUtc12AtNoonTimestamp(); std::exchange(_noon, noon) != noon)
        TryToShow().Forget();
}

void CalendarService::PlayerCame() {
    After(GameSeconds(0.33f), [this] { TryToShow().Forget(); });
}

bool CalendarService::CanShowCalendar() const {
    return IsLoaded() && _sceneDataProvider->CurrentScene() == SceneType::LobbyScene && _calendar->CanShowCalendar() &&
           !_popupManager->IsPresentingPopupOfType(PopupType::Calendar);
}

// Without its pictures it waits for the next visit.
Task<> CalendarService::TryToShow() {
    if (!CanShowCalendar() || !co_await _assets->DownloadAssetsAsync({AssetPath::Calendar}, {})) co_return;
    if (CanShowCalendar()) _popupManager->PresentPopup(PopupType::Calendar);
}

void CalendarService::SetDayDebug(int32_t day) {
    CalendarTime::SetDay(_calendar->Saved(), day, TimeUtils::GetCurrentUtcTimestampMillis());
    _playerProgress->SaveProgress(SavePriority::Medium, "Set day debug");
}
