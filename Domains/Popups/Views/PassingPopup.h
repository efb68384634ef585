#pragma once
#include "Domains/Popups/Views/PopupUi.h"

// Shows a message while play goes on. Touches pass through it, and the next one closes it. Its template isn't
// touchable.
class PassingPopup : public PopupUi {
public:
    bool StopsPlay() const override { return false; }
    void Created() override;
    void Close() override;
    DESIGN(PopupUi, _autoCloseDelay, _endsWithAnyTouch)

protected:
    void CloseLater(); // closes the popup after its delay

private:
    float _autoCloseDelay = 4;     // seconds
    bool _endsWithAnyTouch = true; // false: only a button closes it
    Running _staying;
};
