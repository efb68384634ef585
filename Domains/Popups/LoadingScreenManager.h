/*
 * Declares the service that covers an operation with a loading popup, for which it needs nothing
 * but the popup manager.
 */
#pragma once
#include "Domains/Data/Popups/ILoadingScreenManager.h"
#include "Domains/Data/Popups/IPopupManager.h"

class LoadingScreenManager : public Service, public ILoadingScreenManager {
public:
    Task<> ShowLoadingScreenForOperation(std::function<Task<>(Progress)> operation, int minimumDisplayTimeMs,
                                         PopupType loadingPopup, Progress progress) override;

private:
    Inject<IPopupManager> _popupManager;
};
