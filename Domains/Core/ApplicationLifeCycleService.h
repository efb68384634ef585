/*
 * Declares the service that receives the app's life cycle events and tells its handlers about
 * them. The flags and the time kept here link one event to the next, such as a pause to the later
 * return.
 */
#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"

class ApplicationLifeCycleService : public Service,
                                    public IApplicationLifeCycleService,
                                    public IApplicationNotifications {
public:
    bool IsInBackground() const override { return _isInBackground; }
    void RegisterHandler(Owner* handler) override;
    void UnregisterHandler(Owner* handler) override;
    void SetMaxBackgroundTime(int seconds) override { _remoteMaxBackgroundTime = float(seconds); }

    void RestartGame() override;

    void ApplicationPause(bool pauseStatus) override;
    void ApplicationFocus(bool hasFocus) override;
    void ApplicationQuit() override;

private:
    template <class Handler, class Call> void Tell(const char* what, Call call);
    void CheckReturn();

    static constexpr float MinBackgroundDurationSeconds = 0.5f;
    std::vector<Ref<Owner>> _handlers;
    bool _isInBackground = false, _wasInBackground = false, _isRestarting = false;
    // Subtracted as double and only then made a float, so a long uptime doesn't blur a short
    // absence.
    double _backgroundEnterTime = 0; // seconds since the device started
    float _remoteMaxBackgroundTime = 300;
};
