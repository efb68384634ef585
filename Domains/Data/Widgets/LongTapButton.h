#pragma once
#include "engine/scene/Button.h"

// A button that can also be held for half a second. Then it doesn't click.
class LongTapButton : public Button {
public:
    Event<> OnLongTap;
    bool TakesLongPress() const override { return Interactable(); }
    void LongPressed() override;
    DESIGN(Button, _onLongTap)

private:
    Calls _onLongTap;
};
