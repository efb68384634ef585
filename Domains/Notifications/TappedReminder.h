#pragma once
#include "Domains/Data/Calendar/ICalendarDataProvider.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Notifications/NotificationSystem.h"

// A reminder that the player taps leads to what it spoke of, whether it starts the game or finds it running.
class TappedReminder : public Service {
public:
    void Start() override;

private:
    void OnSceneLoaded(SceneType scene);
    Task<> LeadWhenFree(int32_t reminder);
    void Lead(int32_t reminder);
    void GoToCalendar();

    Inject<NotificationSystem> _reminders;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<ICalendarDataProvider> _calendar;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ICurrentEpisode> _episode;
    Inject<IPopupManager> _popupManager;
    Inject<IFreeMoment> _moment;
};
