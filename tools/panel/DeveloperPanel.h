#pragma once
#include "Domains/Data/Popups/IPopupManager.h"

// Lets those who build the game into it: five quick taps on the version in the settings bring a button to the panel.
class DeveloperPanel : public Service {
public:
    void Start() override;

private:
    Inject<IPopupManager> _popupManager;
};
