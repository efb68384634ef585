#pragma once
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"

// For tests of features whose popups open by themselves.
struct AnyMoment : IFreeMoment {
    bool IsFree = true;
    bool Take(Interruption, std::optional<PopupType>) override { return IsFree; }
    void Present(PopupType type, PopupDataPtr data) override {
        Inject<IPopupManager>()->PresentPopup(type, std::move(data));
    }
};
