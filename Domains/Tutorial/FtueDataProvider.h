/*
 * Answers questions about lessons and the first episodes from three sources: the loaded settings,
 * the player's saved record and a little state that lasts only for the session. Settings and
 * record arrive separately, through LoadConfiguration and LoadSavedData, and no lesson counts as
 * completed until the record is there. One key at a time is the active lesson, and an empty key
 * means that none runs. Case difficulty and case progressions depend on the episode, so both have
 * to be told when it changes.
 */
#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"

class FtueDataProvider : public Service, public IFtueDataProvider, public ISavedDataLoader<TutorialSaveData> {
public:
    void LoadConfiguration(FtueConfiguration configuration);
    // Keeps the address of the caller's record, not a copy: completed keys land directly in the
    // save, and the record must outlive its use here.
    void LoadSavedData(TutorialSaveData& record) override { _record = &record; }

    bool AreFtuesBlocked() const override { return bool(_ftueBlocks); }
    SharedLock BlockFtues() override { return _ftueBlocks.Hold(); }
    const std::string& ActiveFtue() const override { return _activeFtue; }
    void SetActiveFtue(const std::string& key) override;
    // The test for an empty key matters between lessons, when _activeFtue is empty too and a plain
    // comparison would call "" active.
    bool IsFtueActive(const std::string& key) const override { return !key.empty() && key == _activeFtue; }
    bool CanActivateFtue(const std::string& key) override;
    void RegisterTriggerableFtue(const std::string& key) override;
    void ClearTriggerableFtue(const std::string& key) override { _triggerableFtues.erase(key); }
    bool IsTriggerableFtue(const std::string& key) override;
    bool FinishedTutorial() override { return IsCompletedKey(TutorialEndKey); }
    void MarkFtueKeysAsCompleted(const std::vector<std::string>& keys) override;
    const TutorialSaveData* TutorialData() const override { return _record; }

    void CompleteByKey(const std::string& key) override;
    bool IsCompletedKey(const std::string& key) override {
        // Without a record this is false for all keys, and so is FinishedTutorial().
        return _record && _record->OneTimeFlags.IsCompletedKey(key);
    }
    void ResetByKey(const std::string& key) override;

    const std::vector<FtueOnboardingSetting>& OnboardingSettings() const override {
        return _settings.OnboardingSettings;
    }
    bool IsOnboardingCompleteTillOrder(int32_t order) override;
    std::vector<std::string> GetFtueDialogues(const std::string& key) const override;
    std::string GetFtueDialogue(const std::string& key) const override;
    std::string GetFtueCharacter(const std::string& key) const override;

    const std::vector<FtueBoardItemSetting>& InitialBoardItems() const override { return _settings.InitialBoardItems; }
    std::vector<Int2> GetBoxesToUnlockFor(int32_t episodeId, int32_t taskOptionId) const override;
    const FtueGridUnlockSetting* GetUnlockDataForCoordinates(Int2 cell) const override;
    std::vector<FtueForcedSpawningSetting> GetForcedSpawningSettings(int32_t caseId) const override;
    const ReducedCaseDifficulty* GetReducedCaseDifficulty(int32_t episodeId) const override;
    const FtueCaseProgression* TryGetValidCaseProgressionSetting(int32_t caseId) const override;

    const ::PartialStore& PartialStore() const override { return _settings.PartialStore; }
    int32_t GetMaxEpisodeForFtueTriggers() const override;
    std::optional<int32_t> GetEpisodeReleaseForFeature(FeatureType feature) const override;
    // A feature without a release setting counts as active. With release episode 3, it is off in
    // episode 2 and on from 3.
    bool IsFeatureActive(FeatureType feature, int32_t episodeId) const override;
    // Empty if the currency has no setting. A negative setting comes out as 0, since the result is
    // unsigned.
    std::optional<uint32_t> GetInitialBalanceForCurrency(CurrencyType currency) const override;

    CaseDifficulty CaseDifficultyConfig() const override { return _caseDifficulty; }
    std::optional<ItemCollectionType> GetMainCollectionOfCase(int32_t caseId) const override;
    int32_t GetTriggerOfTask(int32_t episodeId, int32_t optionId) const override;
    void SetCaseDifficulty(int32_t episodeId) override;
    void InvalidateCaseProgressionWithEpisode(int32_t episodeId, int32_t firstOpenOptionId) override;

private:
    void ReportBlocked(bool blocked);

    FtueConfiguration _settings;
    CaseDifficulty _caseDifficulty;
    std::vector<FtueCaseProgression> _validProgressions; // empty until the episode is known
    TutorialSaveData* _record = nullptr;
    std::string _activeFtue;
    std::set<std::string> _triggerableFtues;
    // The callback goes through a Ref and tests it, so a change of the locks reports nothing once
    // that Ref is empty.
    SharedLocks _ftueBlocks{[self = Ref(this)](bool blocked) {
        if (self) self->ReportBlocked(blocked);
    }};
};
