/*
 * Keeps a popup open while an asynchronous operation runs, and for at least a given time, so that
 * it doesn't just flash up. A guard object in the coroutine opens and closes the popup, and a
 * failure of the operation reaches the caller after the wait.
 */
#include "Domains/Popups/LoadingScreenManager.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "LoadingScreenManager";

namespace {
struct LoadingScreen { // closes the popup even if the caller is destroyed
    IPopupManager& Popups;
    PopupType Type;
    LoadingScreen(IPopupManager& popups, PopupType type) : Popups(popups), Type(type) { Popups.PresentAbove(Type); }
    ~LoadingScreen() { Popups.ClosePopup(Type); }
    // A copy would close the same popup a second time.
    LoadingScreen(const LoadingScreen&) = delete;
};
} // namespace

Task<> LoadingScreenManager::ShowLoadingScreenForOperation(std::function<Task<>(Progress)> operation,
                                                           int minimumDisplayTimeMs, PopupType loadingPopup,
                                                           Progress progress) {
    double start = Clocks::Now(Clock::Real);
    LoadingScreen screen(*_popupManager, loadingPopup);
    std::exception_ptr failure;
    try {
        co_await operation(progress);
    } catch (const std::exception& exception) {
        LogInfo(std::string("Error during loading operation: ") + exception.what(), LogTag);
        // A coroutine can't co_await inside a catch block, so the failure is kept here and thrown
        // again after the wait.
        failure = std::current_exception();
    }
    int elapsed = int((Clocks::Now(Clock::Real) - start) * 1000);
    // An operation that took 100 ms with a minimum of 500 ms leaves 400 ms to wait; one that took
    // 600 ms leaves nothing.
    if (int remaining = minimumDisplayTimeMs - elapsed; remaining > 0) {
        LogInfo("Loading completed in " + std::to_string(elapsed) + "ms, waiting additional " +
                    std::to_string(remaining) + "ms to meet minimum display time of " +
                    std::to_string(minimumDisplayTimeMs) + "ms",
                LogTag);
        co_await GameSeconds(float(remaining) / 1000);
    }
    if (failure) std::rethrow_exception(failure);
}
