#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"

// An empty case without an offer says when it will give again.
struct CaseTimeHint {
    static void ShowTimeOf(const CaseGridItem& item);
    static std::string TimeLeftOf(const CaseGridItem& item);
    static Vec2 PlaceOf(const BaseGridItem& item); // in the world
    static void ShowEmptyCasePopup(const std::shared_ptr<CaseGridItem>& item);
};
