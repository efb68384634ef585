#pragma once
#include "Domains/Data/Popups/PopupType.h"

// Keeps a loading popup open during an operation, and long enough to be read. It also closes when the operation fails,
// and passes the exception on to the caller.
class ILoadingScreenManager {
public:
    using Progress = std::function<void(float)>; // 0 to 1; may be empty

    virtual ~ILoadingScreenManager() = default;
    virtual Task<> ShowLoadingScreenForOperation(std::function<Task<>(Progress)> operation, int minimumDisplayTimeMs,
                                                 PopupType loadingPopup = PopupType::Loading,
                                                 Progress progress = {}) = 0;

    // For an operation that returns something: co_await _loading->ShowLoadingScreenForOperation<Book>(...)
    template <class T>
    Task<T> ShowLoadingScreenForOperation(std::function<Task<T>(Progress)> operation, int minimumDisplayTimeMs,
                                          PopupType loadingPopup = PopupType::Loading, Progress progress = {}) {
        auto work = std::make_shared<Task<T>>();
        std::function<Task<>(Progress)> begin = [operation, work](Progress told) {
            return EndOf(*work = operation(std::move(told)));
        };
        return ResultOf(ShowLoadingScreenForOperation(begin, minimumDisplayTimeMs, loadingPopup, progress), work);
    }

private:
    template <class T> static Task<> EndOf(Task<T> work) { co_await work; }
    template <class T> static Task<T> ResultOf(Task<> shown, std::shared_ptr<Task<T>> work) {
        co_await shown;
        co_return co_await *work;
    }
};
