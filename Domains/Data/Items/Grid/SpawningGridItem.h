#pragma once
#include "Domains/Data/Common/WeightedNumberSequencer.h"
#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/FTUE/ICaseSettings.h"
#include "Domains/Data/Items/Grid/BaseGridItem.h"

struct SpawningItemConfig;

// Gives other items: a case, a gift pack or a goody bag. Everything it will give is in its queue from the start.
class SpawningGridItem : public BaseGridItem {
public:
    using BaseGridItem::BaseGridItem;
    virtual void Initialize(); // GridItemFactory calls this once
    const SpawningItemConfig& ConfigData() const;

    Event<bool> OnAvailableChanged; // fires even if nothing has changed
    Event<int32_t> OnSpawnedItem;   // item id
    bool FirstTimeSpawned = false;
    SharedLocks SpawnsBlocked; // while a lesson forbids taps on it

    bool Available() const { return _available; }
    virtual int32_t AvailableSpawnCount() const { return _itemsToSpawn.Count(); }
    ItemCaseChargingStatus CurrentStatus() const { return _status; }
    int32_t CurrentMaxOutput() const { return _maxOutput; }
    bool IsInLockedProgression() const { return _isInLockedProgression; }
    bool IsEmpty() const { return _status == ItemCaseChargingStatus::OutOfItems && !_available; }

    // Peek first, and pop the item only when it has a cell. Otherwise it would be lost.
    virtual std::optional<int32_t> PeekItemToSpawn();
    std::optional<int32_t> PopRandomItemToSpawn();
    virtual void HandleFirstSpawn();
    virtual void MarkAsEmpty();
    void OverrideItemsToSpawn(const std::vector<int32_t>& items); // gives exactly these items, in this order

    void Load(const GridItemSaveData& saved) override;
    GridItemSaveData GetItemSaveData() const override;

protected:
    virtual int32_t CalculateMaxOutput() const;
    virtual void SetupSpawningSequencer(int32_t count);
    virtual void SetAvailable(bool available);
    virtual void TakeItem() { _itemsToSpawn.Dequeue(); }
    void LoadQueue(const std::vector<ItemIdAmount>& amounts);
    std::vector<ItemIdAmount> QueueAsAmounts() const;

    WeightedNumberSequencer _itemsToSpawn;
    ItemCaseChargingStatus _status = ItemCaseChargingStatus::ReadyForFirstInput;
    int32_t _maxOutput = 0; // how many items the current round has
    bool _isInLockedProgression = false;
    Inject<ICaseSettings> _caseSettings;

private:
    std::vector<WeightedNumber> CalculateItemsForSpawn();

    bool _available = false;
};
