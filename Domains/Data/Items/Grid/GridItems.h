#pragma once
#include "Domains/Data/Items/Grid/BaseGridItem.h"

struct BoosterItemConfig;

class GridItem final : public BaseGridItem {
public:
    using BaseGridItem::BaseGridItem;
};

// Using it adds its value to the balance.
class CurrencyGridItem final : public BaseGridItem {
public:
    using BaseGridItem::BaseGridItem;
};

class BoosterGridItem final : public BaseGridItem {
public:
    using BaseGridItem::BaseGridItem;
    const BoosterItemConfig& ConfigData() const;

    Event<const GridItemPtr&> OnActivated; // carries the item on which the booster was used, or null if it needs none
    bool Activated() const { return _activated; }
    void Activate(const GridItemPtr& target);

private:
    bool _activated = false;
};

// The locked box that covers a cell. Players can neither move nor tap it.
class BoxGridItem final : public BaseGridItem {
public:
    using BaseGridItem::BaseGridItem;
    void SetDragged(bool) override {}
    void Release() override {}
    void SetPreviouslyClicked(bool) override {}

    Event<int32_t> OnUnlockEpisodeChanged;
    int32_t UnlockEpisode() const { return _unlockEpisode; }
    void SetUnlockEpisode(int32_t episode);
    int32_t AssetId = 0; // chooses its picture

private:
    int32_t _unlockEpisode = 1;
};
