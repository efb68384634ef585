#pragma once
#include "engine/scene/Button.h"

// Also answers being held for half a second; no click follows then.
class LongTapButton : public Button {
public:
    Event<> OnLongTap;
    bool TakesLongPress() const override { return Interactable(); }
    void LongPressed() override;
    DESIGN(Button, _onLongTap)

private:
    Calls _onLongTap;
};
