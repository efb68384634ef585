#pragma once
#include "Domains/Data/Items/Grid/SpawningGridItem.h"
#include "Domains/Data/Store/IStoreDataProvider.h"

// Emptied once, then it is gone.
class GiftPackGridItem final : public SpawningGridItem {
public:
    using SpawningGridItem::SpawningGridItem;

protected:
    void SetAvailable(bool) override { SpawningGridItem::SetAvailable(false); } // it never shines like a case
};

// The same, filled with the items of a store offer.
class GoodyBagGridItem final : public SpawningGridItem {
public:
    using SpawningGridItem::SpawningGridItem;

protected:
    void SetupSpawningSequencer(int32_t count) override;

private:
    Inject<IStoreDataProvider> _storeDataProvider;
};
