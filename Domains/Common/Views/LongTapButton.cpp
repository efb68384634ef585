/*
 * Reports a long press to OnLongTap first, then to _onLongTap.
 */
#include "Domains/Data/Widgets/LongTapButton.h"

void LongTapButton::LongPressed() {
    OnLongTap();
    _onLongTap();
}

COMPONENT(LongTapButton)
