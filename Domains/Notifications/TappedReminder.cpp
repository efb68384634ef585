#include "Domains/Notifications/TappedReminder.h"
#include "Domains/Data/Scene/SceneEvent.h"
#include "Domains/Data/UI/UIEvents.h"

void TappedReminder::Start() {
    SceneObserver::AddListener<SceneEvent::SceneLoaded>(this, &TappedReminder::OnSceneLoaded);
    Listen(_reminders->Tapped, &TappedReminder::LeadWhenFree);
}

void TappedReminder::OnSceneLoaded(SceneType scene) {
    if (scene > SceneType::SplashScreen)
        if (auto reminder = std::exchange(_reminders->OpenedBy, 0))
            After(GameSeconds(1), [=, this] { Lead(reminder); });
}

// Waits for a free moment, so that a video still pays and a story isn't interrupted. After 30 seconds the player is
// busy with something else, and the reminder is ignored.
Task<> TappedReminder::LeadWhenFree(int32_t reminder) {
    auto isFree = [this] { return _moment->Take(Interruption::Follows); };
    if (co_await Until(isFree, RealSeconds(30))) Lead(reminder);
}

void TappedReminder::Lead(int32_t reminder) {
    switch (NotificationType(reminder)) {
    case NotificationType::RewardCalendar: return GoToCalendar();
    case NotificationType::FullEnergy:
    case NotificationType::FullCases: return UiEventsObserver::FireEvent(UIEvents::UiGoToBoard);
    case NotificationType::DailyChallengeStart:
    case NotificationType::DailyChallengeOutOfTime: return _popupManager->PresentPopup(PopupType::DailyChallenge);
    default: return;
    }
}

void TappedReminder::GoToCalendar() {
    if (!_calendar->CanShowCalendar() ||
        !_ftueDataProvider->IsFeatureActive(FeatureType::Lobby, _episode->CurrentEpisodeId()))
        return;
    if (_sceneDataProvider->CurrentScene() == SceneType::LobbyScene)
        return _popupManager->PresentAbove(PopupType::Calendar);
    _reminders->OpenedBy = int32_t(NotificationType::RewardCalendar); // OnSceneLoaded continues in the studio
    UiEventsObserver::FireEvent(UIEvents::UiGoToLobby);
}
