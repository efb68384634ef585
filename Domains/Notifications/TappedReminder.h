#pragma once
#include "Domains/Data/Calendar/ICalendarDataProvider.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Notifications/NotificationSystem.h"

// Opens the place that a tapped reminder is about, whether the tap started the game or the game was already running.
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
