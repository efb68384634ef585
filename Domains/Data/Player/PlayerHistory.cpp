/*
 * Works out the login streak, currency totals and version upgrades from the record's own fields.
 * MarkFirstLogin and UpdateLoginTime supply the two ends of the day count. Nothing here requests a
 * save, so that is left to the caller.
 */
#include "Domains/Data/Player/PlayerHistory.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Core/VersionUtils.h"

// Logins on days 1, 2 and 3 give 2, then one on day 5 gives 0. Another login on the same day
// changes only LastLoginTime.
void PlayerHistory::UpdateLoginTime(int64_t timestamp) {
    if (timestamp == 0) return;
    int days = LastLoginTime > 0 ? TimeUtils::GetTotalDaysBetweenTimestamps(LastLoginTime, timestamp) : 0;
    if (days == 1) ++TotalConsecutiveDaysPlayed;
    if (days > 1) TotalConsecutiveDaysPlayed = 0;
    LastLoginTime = timestamp;
}

void PlayerHistory::MarkFirstLogin(int64_t timestamp) {
    if (UserCreationTime <= 0) UserCreationTime = timestamp;
}

int32_t PlayerHistory::GetTotalDaysPlayed() const {
    return TimeUtils::GetTotalDaysBetweenTimestamps(UserCreationTime, LastLoginTime);
}

static uint32_t AmountIn(const std::map<CurrencyType, uint32_t>& history, CurrencyType currency) {
    auto entry = history.find(currency);
    return entry == history.end() ? 0 : entry->second;
}
uint32_t PlayerHistory::GetTotalCurrencyGained(CurrencyType currency) const {
    return AmountIn(CurrencyCollectHistory, currency);
}
uint32_t PlayerHistory::GetTotalCurrencySpent(CurrencyType currency) const {
    return AmountIn(CurrencySpendHistory, currency);
}

void PlayerHistory::UpdateVersion(const std::string& version) {
    if (VersionUtils::IsValidVersionString(version)) VersionHistory.insert(version);
}
// The set is sorted as text, with 1.10 before 1.9, so its last element needn't be the newest.
std::optional<std::string> PlayerHistory::GetLatestVersion() const {
    return VersionUtils::GetLatestVersion(VersionHistory);
}
// Ask before UpdateVersion records this version; afterwards the answer is false.
bool PlayerHistory::IsUpgradingToVersion(const std::string& version) const {
    auto latest = GetLatestVersion();
    return latest && !VersionHistory.contains(version) && VersionUtils::IsVersionGreater(version, *latest);
}

// The first episode recorded for a version stays; a repeat returns false.
bool PlayerHistory::AddVersionMigrationData(const std::string& version, int32_t episodeId) {
    if (episodeId <= 0 || !VersionUtils::IsValidVersionString(version)) return false;
    for (auto& known : VersionMigrationData)
        if (known.Version == version) return false;
    VersionMigrationData.push_back({version, episodeId});
    return true;
}
