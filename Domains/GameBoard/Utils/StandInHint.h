#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Popups/PopupType.h"

// While a popup has no view yet, a few words rise from the cell in its place, and nothing is locked. False: it has one.
bool ShowHintInPlaceOf(PopupType popup, const std::string& text, Int2 cell);
std::string TimeLeftOf(const CaseGridItem& item);

// An empty case without an offer says when it will be full again.
class CaseTimeHint : public Service {
public:
    void Start() override;
};
