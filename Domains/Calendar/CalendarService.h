#pragma once
#include "Domains/Calendar/CalendarDataProvider.h"
#include "Domains/Data/Assets/IAssetsManager.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

// Shows the calendar while a present is waiting: when the player enters the studio or returns to it, and at noon.
class CalendarService : public Service,
                        public SheetLoader<DailyCalendarConfigurationParser>,
                        public IApplicationFocusHandler,
                        public IReturnedFromBackgroundHandler {
public:
    void Start() override;
    void Tick(float) override;
    void OnFocusChanged(bool hasFocus) override {
        if (hasFocus) PlayerCame(Interruption::Greets);
    }
    void OnReturnedFromBackground(float) override { PlayerCame(Interruption::Greets); }

private:
    void TakeConfiguration(DailyCalendarConfiguration configuration, const IRemoteConfiguration*) override {
        _calendar->Setup(std::move(configuration));
    }
    void SetDayDebug(int32_t day);
    void OnSceneLoaded(SceneType scene);
    void PlayerCame(Interruption what);
    bool CanShowCalendar() const;
    void Come(Interruption what);
    Task<> TryToShow();

    int64_t _noon = 0; // when the day changes next
    SceneType _scene{};
    Task<> _coming;
    Interruption _what{};

    Inject<CalendarDataProvider> _calendar;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<IPopupManager> _popupManager;
    Inject<IFreeMoment> _moment;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<IAssetsManager> _assets;
};
