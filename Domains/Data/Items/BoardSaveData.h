#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Core/TimerData.h"
#include "Domains/Data/Items/ItemAmounts.h"

// One item on the board.
struct GridItemSaveData {
    Protected<int32_t> ID;
    Protected<int32_t> X;                            // column
    Protected<int32_t> Y;                            // row
    std::vector<ItemIdAmount> AvailableItemsToSpawn; // what a case still holds, one entry for each kind
    int32_t BoostedCount = 0;                        // how many extra items a booster has added that aren't given yet
    int32_t CurrentRound = 0;
    float CurrentTime = 0; // seconds to the end of the round at the time of saving
    bool FirstItemSpawned = false;
    ::ItemCaseChargingStatus ItemCaseChargingStatus{};
    int64_t ChargeEndTimestamp = 0; // only in older saves: when the charge ended
    int64_t SaveTimestamp = 0;
    bool IsInLockedProgression = false; // true: the case gives only what a lesson needs
    int64_t RoundEndTimestamp = 0;
    int64_t FirstRoundSpawnTimestamp = 0;

    FIELDS(ID, X, Y, AvailableItemsToSpawn, BoostedCount, CurrentRound, CurrentTime, FirstItemSpawned,
           ItemCaseChargingStatus, ChargeEndTimestamp, SaveTimestamp, IsInLockedProgression, RoundEndTimestamp,
           FirstRoundSpawnTimestamp)
    bool operator==(const GridItemSaveData&) const = default;
    Int2 Coordinates() const { return {X, Y}; }
};

// One item in the wardrobe.
struct StorageSaveData {
    int32_t ID = 0;
    std::vector<ItemIdAmount> AvailableItemsToSpawn;
    float CurrentTime = 0;
    int64_t SaveTimestamp = 0;
    int32_t CurrentRound = 0;
    ::ItemCaseChargingStatus ItemCaseChargingStatus = ::ItemCaseChargingStatus::ReadyForFirstInput;
    int32_t BoostedCount = 0;
    int64_t ChargeEndTimestamp = -1;
    bool FirstTimeSpawned = false;
    ItemTaskReadyStatus TaskReadyStatus{}; // the status that the thing had on the board
    bool IsInLockedProgression = false;
    int64_t RoundEndTimestamp = 0;
    int64_t FirstRoundSpawnTimestamp = 0;
    int32_t StorageKey = 0; // tells equal things apart; new in each run of the game

    FIELDS(ID, AvailableItemsToSpawn, CurrentTime, SaveTimestamp, CurrentRound, ItemCaseChargingStatus, BoostedCount,
           ChargeEndTimestamp, FirstTimeSpawned, TaskReadyStatus MEMORY_ONLY, IsInLockedProgression, RoundEndTimestamp,
           FirstRoundSpawnTimestamp, StorageKey MEMORY_ONLY)
    bool operator==(const StorageSaveData&) const = default;
};

// What the player has seen of one collection.
struct DiscoveredItemCollections {
    std::set<int32_t> Ranks;
    bool Collected = false; // whether the player has collected the reward for the complete collection
    FIELDS(Ranks, Collected)
    bool operator==(const DiscoveredItemCollections&) const = default;
    int32_t MaxRankDiscovered() const { return Ranks.empty() ? 0 : *Ranks.rbegin(); }
};

// What older versions of the game saved for a collection.
struct DiscoveredCollectionsSaveData {
    ::ItemCollectionType ItemCollectionType{};
    int32_t RankDiscovered = 0; // the highest rank that the player has seen
    bool Collected = false;
    FIELDS(ItemCollectionType, RankDiscovered, Collected)
    bool operator==(const DiscoveredCollectionsSaveData&) const = default;
};

// The board and everything that is saved with it.
struct BoardSaveData {
    std::map<ItemCollectionType, DiscoveredItemCollections> DiscoveredItems;
    std::vector<GridItemSaveData> ItemData;
    std::vector<StorageSaveData> StorageItems;
    int32_t MaxStorageCapacity = 0;
    Shared<TimerData> ActiveCaseTimer; // all cases recharge by this one
    ::OneTimeFlags OneTimeFlags;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(DiscoveredItems, ItemData, StorageItems, MaxStorageCapacity, ActiveCaseTimer, OneTimeFlags,
           PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const BoardSaveData&) const = default;

    static constexpr int32_t MaxPossibleStorageCapacity = 99;
    void SetStorageCapacity(int32_t maxStorageCapacity) { MaxStorageCapacity = maxStorageCapacity; }
};
