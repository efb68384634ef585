#pragma once
#include "Domains/Data/Items/Grid/SpawningGridItem.h"

struct CaseItemConfig;

// The thing that the player taps for new items. A full case is followed by two smaller rounds, each ready after one
// charge from its first tap on; left alone for three charges it is full again. The moments are kept in UTC, so it
// charges on in the wardrobe and while the game is closed.
class CaseGridItem final : public SpawningGridItem {
public:
    static constexpr int32_t MaxChargeRounds = 3;
    static constexpr const char* CaseTimerKey = "GlobalCaseTimer"; // its ticks drive all cases

    using SpawningGridItem::SpawningGridItem;
    const CaseItemConfig& ConfigData() const;
    void Initialize() override;

    Event<> OnBoosted;
    int32_t AvailableSpawnCount() const override { return SpawningGridItem::AvailableSpawnCount() + _boostedItems; }
    int32_t BoostedExtraItems() const { return _boostedItems; } // given before the others
    int32_t CurrentRound() const { return _round; }
    int64_t RoundEndTimestamp() const { return _roundEnd; } // UTC ms; 0: not charging
    void SetRoundEndTimestamp();                            // one charge from now on
    int32_t ChargeInSeconds() const;                        // of every round
    float CurrentTime() const;                              // seconds left
    uint32_t PriceToSkip() const;                           // gems
    bool IsFull() const;

    std::optional<int32_t> PeekItemToSpawn() override;
    void HandleFirstSpawn() override;
    void MarkAsEmpty() override;
    void BoostItems(int32_t extraItems);
    void ResetAvailableItems(bool keepAvailableItemsCount);

    void UpdateTime();
    void PauseCharging() { _isPaused = true; }
    void ResumeCharging();
    void SkipTime(float seconds); // of an empty case only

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
    std::optional<int32_t> _nextBoosted; // drawn when it is first looked at
    int64_t _roundEnd = 0;
    int64_t _firstRoundSpawn = 0; // when the full round began to charge
    bool _isPaused = false;
};
