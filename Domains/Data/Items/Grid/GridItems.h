#pragma once
#include "Domains/Data/Items/Grid/BaseGridItem.h"

struct BoosterItemConfig;

class GridItem final : public BaseGridItem {
public:
    using BaseGridItem::BaseGridItem;
};

// Collected into the balance when it is used.
class CurrencyGridItem final : public BaseGridItem {
public:
    using BaseGridItem::BaseGridItem;
};

class BoosterGridItem final : public BaseGridItem {
public:
    using BaseGridItem::BaseGridItem;
    const BoosterItemConfig& ConfigData() const;

    Event<const GridItemPtr&> OnActivated; // what it was used on; null: it works by itself
    bool Activated() const { return _activated; }
    void Activate(const GridItemPtr& target);

private:
    bool _activated = false;
};

// The locked box that covers a cell. Nobody can move it or tap it.
class BoxGridItem final : public BaseGridItem {
public:
    using BaseGridItem::BaseGridItem;
    void SetDragged(bool) override {}
    void Release() override {}
    void SetPreviouslyClicked(bool) override {}

    Event<int32_t> OnUnlockEpisodeChanged;
    int32_t UnlockEpisode() const { return _unlockEpisode; }
    void SetUnlockEpisode(int32_t episode);
    int32_t AssetId = 0; // which picture it shows

private:
    int32_t _unlockEpisode = 1;
};
