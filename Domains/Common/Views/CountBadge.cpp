/*
 * Shows a count, hides itself at zero or below and pops when the count grows.
 */
#include "Domains/Data/Widgets/CountBadge.h"
#include "engine/scene/Motions.h"

void CountBadge::SetCount(int count) {
    SetActive(count > 0);
    _count->SetText(std::to_string(count));
    // From 2 to 3 it pops, from 3 to 1 it does not.
    if (count > std::exchange(_shown, count)) Play(Motion("pop", this));
}

COMPONENT(CountBadge)
