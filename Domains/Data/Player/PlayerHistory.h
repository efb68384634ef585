#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"

// The player's episode when a version first ran.
struct VersionMigrationData {
    std::string Version;
    int32_t EpisodeId = 0;
    FIELDS(Version, EpisodeId)
    bool operator==(const VersionMigrationData&) const = default;
};

// Totals and facts since the player's first start.
struct PlayerHistory {
    int32_t CurrentEpisodeId = 1;
    int32_t CurrentSketchBookID = 1;
    std::map<CurrencyType, uint32_t> CurrencyCollectHistory;
    std::map<CurrencyType, uint32_t> CurrencySpendHistory;
    std::set<std::string> ReportedEventTokens;
    bool IsFirstTimeDeposit = false; // the first purchase was reported
    uint32_t InterstitialAdCount = 0;
    uint32_t InterstitialRewardedVideoCount = 0;
    uint32_t GenerationsCount = 0; // how many items the player has taken from cases
    uint32_t MergeCount = 0;
    std::set<std::string> VersionHistory;
    int64_t UserCreationTime = 0;
    int64_t LastLoginTime = 0;
    uint32_t TotalConsecutiveDaysPlayed = 0; // how many days in a row the player has played, without the first one
    std::vector<::VersionMigrationData> VersionMigrationData;
    uint32_t AppOpenAdCount = 0;
    bool DidEverSellAnItem = false;
    std::set<int32_t> VisitedStories;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;
    int32_t LastCompletedSpinEpisodeId = 0;

    FIELDS(CurrentEpisodeId, CurrentSketchBookID, CurrencyCollectHistory, CurrencySpendHistory, ReportedEventTokens,
           IsFirstTimeDeposit, InterstitialAdCount, InterstitialRewardedVideoCount, GenerationsCount, MergeCount,
           VersionHistory, UserCreationTime, LastLoginTime, TotalConsecutiveDaysPlayed, VersionMigrationData,
           AppOpenAdCount, DidEverSellAnItem, VisitedStories, PlayerId AS("pid"), UpdateTimeUtc AS("utc"),
           Hash AS("hsh"), LastCompletedSpinEpisodeId AS("LasCompletedSpinEpisodeId"))
    bool operator==(const PlayerHistory&) const = default;

    void UpdateLoginTime(int64_t timestamp);
    void MarkFirstLogin(int64_t timestamp); // only the first call counts
    int32_t GetTotalDaysPlayed() const;
    uint32_t GetTotalCurrencyGained(CurrencyType currency) const;
    uint32_t GetTotalCurrencySpent(CurrencyType currency) const;
    void MarkUserItemSold() { DidEverSellAnItem = true; }
    void MarkStoryAsDone(int32_t storyId) { VisitedStories.insert(storyId); }
    bool DidVisitStory(int32_t storyId) const { return VisitedStories.contains(storyId); }
    void ClearStoryVisits() { VisitedStories.clear(); }

    void UpdateVersion(const std::string& version);
    std::optional<std::string> GetLatestVersion() const;
    bool IsUpgradingToVersion(const std::string& version) const; // false if no version was recorded yet
    bool AddVersionMigrationData(const std::string& version, int32_t episodeId);
};
