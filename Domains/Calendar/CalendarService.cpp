#include "Domains/Calendar/CalendarService.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Scene/SceneEvent.h"
#include "Domains/Data/Support/DebugEvents.h"

void CalendarService::Start() {
    SceneObserver::AddListener<SceneEvent::SceneLoaded>(this, &CalendarService::OnSceneLoaded);
    DebugObserver::AddListener<DebugEvents::DebugCalendarDay>(this, &CalendarService::SetDayDebug);
    _applicationLifeCycleService->RegisterHandler(this);
}

void CalendarService::Tick(float) { // noon may pass while the game is running
    if (int64_t noon = TimeUtils::GetNextUtc12AtNoonTimestamp(); std::exchange(_noon, noon) != noon)
        Come(Interruption::Greets);
}

// Players who leave the board for the studio are ready for the calendar at once.
void CalendarService::OnSceneLoaded(SceneType scene) {
    bool isFromBoard = std::exchange(_scene, scene) == SceneType::BoardScene;
    PlayerCame(isFromBoard ? Interruption::Follows : Interruption::Greets);
}

void CalendarService::PlayerCame(Interruption what) {
    After(GameSeconds(0.33f), [this, what] { Come(what); });
}

// Only one calendar waits for its moment, however often the player leaves and returns.
void CalendarService::Come(Interruption what) {
    _what = what;
    if (_coming.Done()) _coming = TryToShow();
}

bool CalendarService::CanShowCalendar() const {
    return IsLoaded() && _sceneDataProvider->CurrentScene() == SceneType::LobbyScene && _calendar->CanShowCalendar() &&
           !_popupManager->IsPresentingPopupOfType(PopupType::Calendar);
}

// Without its pictures, the calendar waits for the next visit.
Task<> CalendarService::TryToShow() {
    if (!CanShowCalendar() || !co_await _assets->DownloadAssetsAsync({AssetPath::Calendar}, {})) co_return;
    while (CanShowCalendar() && !_moment->Take(_what)) co_await NextFrame();
    if (CanShowCalendar()) _popupManager->PresentPopup(PopupType::Calendar);
}

void CalendarService::SetDayDebug(int32_t day) {
    CalendarTime::SetDay(_calendar->Saved(), day, TimeUtils::GetCurrentUtcTimestampMillis());
    _playerProgress->SaveProgress(SavePriority::Medium, "Set day debug");
}
