#pragma once
#include "Domains/Data/Popups/PopupType.h"

// While a popup has no view yet, a few words rise in its place, and nothing is locked. False: it has one.
bool ShowHintInPlaceOf(PopupType popup, const std::string& text, Vec2 position);
