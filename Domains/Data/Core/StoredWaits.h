#pragma once
#include "Domains/Data/Core/TimeUtils.h"

// What the player waits for has a stored moment. One that was stored while the clock was ahead would come years too
// late, so whoever loads a record brings its waits back to the longest that they can be. Only waits: what he has until
// a moment would be lost to a clock that is behind for once.
namespace StoredWaits {
inline void LimitTo(int64_t latest, int64_t& moment) { moment = std::min(moment, latest); }
inline void LimitTo(int64_t latest, DateTime& moment) { moment = std::min(moment, DateTime::FromUnixMs(latest)); }

void LimitToNoon(auto& moment) { LimitTo(TimeUtils::GetNextUtc12AtNoonTimestamp(), moment); }
void LimitToSeconds(auto& moment, double longest) {
    LimitTo(TimeUtils::AddSecondsToUtcTimestamp(TimeUtils::GetCurrentUtcTimestampMillis(), longest), moment);
}
} // namespace StoredWaits
