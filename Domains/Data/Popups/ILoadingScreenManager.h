#pragma once
#include "Domains/Data/Popups/PopupType.h"

// Keeps a loading popup open while something takes its time, but at least so long that it can be read. The popup closes
// whatever happens; a failure reaches the caller.
class ILoadingScreenManager {
public:
    using Progress = std::function<void(float)>; // 0 to 1; may be empty

    virtual ~ILoadingScreenManager() = default;
    virtual Task<> ShowLoadingScreenForOperation(std::function<Task<>(Progress)> operation, int minimumDisplayTimeMs,
                                                 PopupType loadingPopup = PopupType::Loading,
                                                 Progress progress = {}) = 0;
};
