#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/Currency/IInitialBalanceProvider.h"
#include "Domains/Data/FTUE/Configs/FtueConfiguration.h"
#include "Domains/Data/FTUE/ICaseSettings.h"
#include "Domains/Data/FTUE/IEpisodeProgression.h"
#include "Domains/Data/Tutorial/TutorialSaveData.h"

// The lessons, and the settings of the first episodes. Each lesson has a key. Only the keys of finished lessons are
// saved. Functions return null or nothing if the sheet has no such row.
class IFtueDataProvider : public ICaseSettings,
                          public IEpisodeProgression,
                          public IInitialBalanceProvider,
                          public IOneTimeBool {
public:
    static constexpr const char* TutorialEndKey = "FTUE_tutorial_end";
    // Before this key is done, no offers appear.
    static constexpr const char* RefilledFirstCaseKey = "refilled_first_case";

    Event<bool> OnFtueActivated; // false: no lesson is running any more
    Event<bool> OnFtuesBlocked;
    Event<std::string> OnFtueKeyCompleted; // fires only when the key is done for the first time

    virtual bool AreFtuesBlocked() const = 0;
    [[nodiscard]] virtual SharedLock BlockFtues() = 0; // no lesson begins while the lock is held
    virtual const std::string& ActiveFtue() const = 0; // empty if no lesson is running
    virtual void SetActiveFtue(const std::string& key) = 0;
    virtual bool IsFtueActive(const std::string& key) const = 0;
    virtual bool CanActivateFtue(const std::string& key) = 0;
    virtual void RegisterTriggerableFtue(const std::string& key) = 0; // the lesson waits for its moment
    virtual void ClearTriggerableFtue(const std::string& key) = 0;
    virtual bool IsTriggerableFtue(const std::string& key) = 0;
    virtual bool FinishedTutorial() = 0;
    virtual void MarkFtueKeysAsCompleted(const std::vector<std::string>& keys) = 0;
    virtual const TutorialSaveData* TutorialData() const = 0; // nullptr before the saved game is loaded

    virtual const std::vector<FtueOnboardingSetting>& OnboardingSettings() const = 0; // sorted by their order
    virtual bool IsOnboardingCompleteTillOrder(int32_t order) = 0; // true if all steps before this one are done
    virtual std::vector<std::string> GetFtueDialogues(const std::string& key) const = 0;
    virtual std::string GetFtueDialogue(const std::string& key) const = 0; // returns only the lesson's first line
    virtual std::string GetFtueCharacter(const std::string& key) const = 0;

    virtual const std::vector<FtueBoardItemSetting>& InitialBoardItems() const = 0; // at most one for each cell
    // The cells of boxes that open with a task. With task 0, all boxes of the episode.
    virtual std::vector<Int2> GetBoxesToUnlockFor(int32_t episodeId, int32_t taskOptionId) const = 0;
    virtual const FtueGridUnlockSetting* GetUnlockDataForCoordinates(Int2 cell) const = 0;
    virtual std::vector<FtueForcedSpawningSetting> GetForcedSpawningSettings(int32_t caseId) const = 0;
    virtual const ReducedCaseDifficulty* GetReducedCaseDifficulty(int32_t episodeId) const = 0;
    // Null once the case gives more than one collection.
    virtual const FtueCaseProgression* TryGetValidCaseProgressionSetting(int32_t caseId) const = 0;

    virtual const ::PartialStore& PartialStore() const = 0;
    virtual int32_t GetMaxEpisodeForFtueTriggers() const = 0; // the last episode in which a task waits for another
    virtual std::optional<int32_t> GetEpisodeReleaseForFeature(FeatureType feature) const = 0;
    virtual bool IsFeatureActive(FeatureType feature, int32_t episodeId) const = 0; // true if it isn't in the sheet
};
