#pragma once
#include "Domains/Data/Core/TimeUtils.h"

// Records store the moment when a wait ends. If it was stored while the clock was ahead, players would wait for years.
// So code that loads a record limits each wait to the longest that is possible. Don't limit the end of something that
// players own for a while: they would lose it as soon as the clock is behind once.
namespace StoredWaits {
inline void LimitTo(int64_t latest, int64_t& moment) { moment = std::min(moment, latest); }
inline void LimitTo(int64_t latest, DateTime& moment) { moment = std::min(moment, DateTime::FromUnixMs(latest)); }

void LimitToNoon(auto& moment) { LimitTo(TimeUtils::GetNextUtc12AtNoonTimestamp(), moment); }
void LimitToSeconds(auto& moment, double longest) {
    LimitTo(TimeUtils::AddSecondsToUtcTimestamp(TimeUtils::GetCurrentUtcTimestampMillis(), longest), moment);
}
} // namespace StoredWaits
