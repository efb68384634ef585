#pragma once
#include "Domains/Data/Items/Grid/SpawningGridItem.h"

struct CaseItemConfig;

// Players tap a case for new items. Its full first round is followed by two smaller ones. The first tap in a round
// starts the charge for the next one, and a case that nobody taps for three charges is full again. All times are in
// UTC, so the case also charges in the wardrobe and while the game is closed.
class CaseGridItem final : public SpawningGridItem {
public:
    static constexpr int32_t MaxChargeRounds = 3;
    static constexpr const char* CaseTimerKey = "GlobalCaseTimer"; // its ticks drive all cases

    using SpawningGridItem::SpawningGridItem;
    const CaseItemConfig& ConfigData() const;
    void Initialize() override;

    Event<> OnBoosted;
    int32_t AvailableSpawnCount() const override { return SpawningGridItem::AvailableSpawnCount() + _boostedItems; }
    int32_t BoostedExtraItems() const { return _boostedItems; } // they come out before the other items
    int32_t CurrentRound() const { return _round; }
    int64_t RoundEndTimestamp() const { return _roundEnd; } // UTC ms; 0: not charging
    void SetRoundEndTimestamp();                            // sets it to one charge from now on
    int32_t ChargeInSeconds() const;                        // the same for every round
    float CurrentTime() const;                              // how many seconds are left
    uint32_t PriceToSkip() const;                           // the price in gems
    bool IsFull() const;

    std::optional<int32_t> PeekItemToSpawn() override;
    void HandleFirstSpawn() override;
    void MarkAsEmpty() override;
    void BoostItems(int32_t extraItems);
    void ResetAvailableItems(bool keepAvailableItemsCount);

    void UpdateTime();
    void PauseCharging() { _isPaused = true; }
    void ResumeCharging();
    void SkipTime(float seconds); // does nothing unless the case is empty

    void Load(const GridItemSaveData& saved) override;
    GridItemSaveData GetItemSaveData() const override;

protected:
    int32_t CalculateMaxOutput() const override { return OutputOf(_round); }
    void TakeItem() override;

private:
    int32_t OutputOf(int32_t round) const;
    void FillForRound(int32_t leftovers = 0);
    void GoToRound(int32_t round);
    bool CheckRoundProgression();
    bool IsRefilled(int64_t now) const;
    bool IsRefilledUntouched(int64_t now) const;
    void LoadRound(const GridItemSaveData& saved);
    void HandleCaseProgressionVerification();

    int32_t _round = 0;
    int32_t _boostedItems = 0;
    std::optional<int32_t> _nextBoosted; // the first PeekItemToSpawn draws it
    int64_t _roundEnd = 0;
    int64_t _firstRoundSpawn = 0; // when the full round began to charge
    bool _isPaused = false;
};
