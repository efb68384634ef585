#pragma once
#include "Domains/Data/Items/Grid/SpawningGridItem.h"
#include "Domains/Data/Store/IStoreDataProvider.h"

// A gift pack never refills. It disappears when it is empty.
class GiftPackGridItem final : public SpawningGridItem {
public:
    using SpawningGridItem::SpawningGridItem;

protected:
    void SetAvailable(bool) override { SpawningGridItem::SetAvailable(false); } // a gift pack never shines like a case
};

// A gift pack with items from a store offer.
class GoodyBagGridItem final : public SpawningGridItem {
public:
    using SpawningGridItem::SpawningGridItem;

protected:
    void SetupSpawningSequencer(int32_t count) override;

private:
    Inject<IStoreDataProvider> _storeDataProvider;
};
