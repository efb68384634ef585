/*
 * Boosters and boxes store their new state before they fire the event for it, so a listener that
 * reads the item sees the new value.
 */
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"

const BoosterItemConfig& BoosterGridItem::ConfigData() const {
    return static_cast<const BoosterItemConfig&>(BaseGridItem::ConfigData());
}

void BoosterGridItem::Activate(const GridItemPtr& target) {
    _activated = true;
    OnActivated(target);
}

void BoxGridItem::SetUnlockEpisode(int32_t episode) {
    _unlockEpisode = episode;
    OnUnlockEpisodeChanged(episode);
}
