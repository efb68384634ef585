/*
 * Passes pause, focus, quit and restart events on to the registered handlers. Tell finds out by
 * dynamic_cast which handlers listen to an event. A pause notes the time, and the next resume or
 * gained focus goes through CheckReturn, which reports how long the game was away. Once a restart
 * has begun, further events are dropped.
 */
#include "Domains/Core/ApplicationLifeCycleService.h"

void ApplicationLifeCycleService::RegisterHandler(Owner* handler) {
    // Removes handlers that no longer exist. Registering the same handler twice still gives it one
    // call per event.
    std::erase_if(_handlers, [](auto& h) { return !h; });
    if (std::ranges::find(_handlers, Ref(handler)) == _handlers.end()) _handlers.push_back(handler);
}

void ApplicationLifeCycleService::UnregisterHandler(Owner* handler) { std::erase(_handlers, Ref(handler)); }

template <class Handler, class Call> void ApplicationLifeCycleService::Tell(const char* what, Call call) {
    auto handlers = _handlers; // handlers may register and unregister meanwhile
    // The cast of a null pointer gives null, so a handler that is gone by its turn is skipped.
    for (auto& handler : handlers)
        if (auto* listener = dynamic_cast<Handler*>(handler.Get())) Guarded(what, [&] { call(*listener); });
}

void ApplicationLifeCycleService::ApplicationPause(bool pauseStatus) {
    if (_isRestarting) return;
    _isInBackground = pauseStatus;
    if (pauseStatus) {
        _wasInBackground = true;
        _backgroundEnterTime = Clocks::SinceBoot();
    } else CheckReturn();
    Tell<IApplicationPauseHandler>("pause handler", [&](auto& h) { h.OnPauseChanged(pauseStatus); });
}

void ApplicationLifeCycleService::ApplicationFocus(bool hasFocus) {
    if (_isRestarting) return;
    _isInBackground = !hasFocus;
    if (hasFocus) CheckReturn(); // losing only the focus doesn't count as being away
    Tell<IApplicationFocusHandler>("focus handler", [&](auto& h) { h.OnFocusChanged(hasFocus); });
}

void ApplicationLifeCycleService::ApplicationQuit() {
    if (!_isRestarting) Tell<IApplicationQuitHandler>("quit handler", [](auto& h) { h.OnQuitting(); });
}

void ApplicationLifeCycleService::CheckReturn() {
    if (!_wasInBackground) return;
    // Cleared first, so a resume followed by a gained focus reports one return, not two.
    _wasInBackground = false;
    auto away = float(Clocks::SinceBoot() - _backgroundEnterTime);
    if (away < MinBackgroundDurationSeconds) return;
    Tell<IReturnedFromBackgroundHandler>("return handler", [&](auto& h) { h.OnReturnedFromBackground(away); });
}

void ApplicationLifeCycleService::RestartGame() {
    if (_isRestarting) return;
    // Set before the handlers are told, so a handler that calls RestartGame again changes nothing.
    _isRestarting = true;
    Tell<IApplicationRestartHandler>("restart handler", [](auto& h) { h.Restart(); });
    _handlers.clear();
}
