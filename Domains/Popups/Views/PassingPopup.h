#pragma once
#include "Domains/Popups/Views/PopupUi.h"

// Tells something while play goes on: touches pass through it, and the next one ends it. Its template is not touchable.
class PassingPopup : public PopupUi {
public:
    bool StopsPlay() const override { return false; }
    void Created() override;
    void Close() override;
    DESIGN(PopupUi, _autoCloseDelay, _endsWithAnyTouch)

protected:
    void CloseLater(); // after the delay

private:
    float _autoCloseDelay = 4;     // seconds
    bool _endsWithAnyTouch = true; // false: the board may be played on, only a button ends it
    Running _staying;
};
