#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/Currency/IInitialBalanceProvider.h"
#include "Domains/Data/FTUE/Configs/FtueConfiguration.h"
#include "Domains/Data/FTUE/ICaseSettings.h"
#include "Domains/Data/FTUE/IEpisodeProgression.h"
#include "Domains/Data/Tutorial/TutorialSaveData.h"

// The lessons of a new player and all that the first episodes are tuned by. A lesson is known by its key; the keys that
// are done are saved, everything else begins anew with each start of the game. Nothing and nullptr mean that the sheet
// has no such row.
class IFtueDataProvider : public ICaseSettings,
                          public IEpisodeProgression,
                          public IInitialBalanceProvider,
                          public IOneTimeBool {
public:
    static constexpr const char* TutorialEndKey = "FTUE_tutorial_end";
    static constexpr const char* RefilledFirstCaseKey = "refilled_first_case"; // before it nothing is offered

    Event<bool> OnFtueActivated; // false: none runs any more
    Event<bool> OnFtuesBlocked;
    Event<std::string> OnFtueKeyCompleted; // for the first time

    virtual bool AreFtuesBlocked() const = 0;
    [[nodiscard]] virtual SharedLock BlockFtues() = 0; // while somebody holds it no lesson begins
    virtual const std::string& ActiveFtue() const = 0; // empty: none runs
    virtual void SetActiveFtue(const std::string& key) = 0;
    virtual bool IsFtueActive(const std::string& key) const = 0;
    virtual bool CanActivateFtue(const std::string& key) = 0;
    virtual void RegisterTriggerableFtue(const std::string& key) = 0; // it waits for its moment
    virtual void ClearTriggerableFtue(const std::string& key) = 0;
    virtual bool IsTriggerableFtue(const std::string& key) = 0;
    virtual bool FinishedTutorial() = 0;
    virtual void MarkFtueKeysAsCompleted(const std::vector<std::string>& keys) = 0;
    virtual const TutorialSaveData* TutorialData() const = 0; // nullptr before the saved game is loaded

    virtual const std::vector<FtueOnboardingSetting>& OnboardingSettings() const = 0; // in their order
    virtual bool IsOnboardingCompleteTillOrder(int32_t order) = 0;                    // all steps before it are done
    virtual std::vector<std::string> GetFtueDialogues(const std::string& key) const = 0;
    virtual std::string GetFtueDialogue(const std::string& key) const = 0; // the first row of the sheet
    virtual std::string GetFtueCharacter(const std::string& key) const = 0;

    virtual const std::vector<FtueBoardItemSetting>& InitialBoardItems() const = 0; // each cell once
    // Cells of the boxes that open with a task; with task 0 all of the episode.
    virtual std::vector<Int2> GetBoxesToUnlockFor(int32_t episodeId, int32_t taskOptionId) const = 0;
    virtual const FtueGridUnlockSetting* GetUnlockDataForCoordinates(Int2 cell) const = 0;
    virtual std::vector<FtueForcedSpawningSetting> GetForcedSpawningSettings(int32_t caseId) const = 0;
    virtual const ReducedCaseDifficulty* GetReducedCaseDifficulty(int32_t episodeId) const = 0;
    // While the lessons hold the case to one collection.
    virtual const FtueCaseProgression* TryGetValidCaseProgressionSetting(int32_t caseId) const = 0;

    virtual const ::PartialStore& PartialStore() const = 0;
    virtual int32_t GetMaxEpisodeForFtueTriggers() const = 0; // the last one in which a task waits for another
    virtual std::optional<int32_t> GetEpisodeReleaseForFeature(FeatureType feature) const = 0;
    virtual bool IsFeatureActive(FeatureType feature, int32_t episodeId) const = 0; // also where no episode is named
};
