#pragma once
#include "Domains/Data/Popups/IPopupManager.h"

// Opens the panel for developers: five quick taps on the version in the settings show a button for it.
class DeveloperPanel : public Service {
public:
    void Start() override;

private:
    Inject<IPopupManager> _popupManager;
};
