/*
 * Does the arithmetic on timestamps in ms since 1970, turns durations into short texts and works
 * out how many timer periods have passed. Questions about the present go through the current UTC
 * time, which comes from UtcTimeProvider if there is one and from the device clock otherwise.
 * Calendar days and noon are in UTC and rest on DayOf, while the texts for seconds and minutes
 * rest on Span.
 */
#include "Domains/Data/Core/TimeUtils.h"

namespace {
constexpr int64_t MsInADay = 86'400'000;

int64_t RoundedMs(double seconds) { return std::llround(seconds * 1000); }
// Rounds down before 1970 too: -1 ms belongs to day -1, where a plain division would give day 0.
int64_t DayOf(int64_t timestamp) { return (timestamp - (timestamp % MsInADay + MsInADay) % MsInADay) / MsInADay; }

struct Span { // a duration in whole units, without fractions of a second
    int Days, Hours, Minutes, Seconds;
    explicit Span(double seconds) {
        // Rounds to ms first and only then cuts to whole seconds, so a tiny float error doesn't
        // cost a second: 59.9996 becomes 60, but 59.9 stays 59. Negative durations count as 0.
        int64_t all = RoundedMs(std::max(seconds, 0.0)) / 1000;
        Days = int(all / 86400), Hours = int(all / 3600 % 24), Minutes = int(all / 60 % 60), Seconds = int(all % 60);
    }
};
} // namespace

DateTime TimeUtils::UtcNow() {
    return UtcTimeProvider ? UtcTimeProvider->TrueUtcNow() : DateTime::FromUnixMs(Clocks::UtcNow());
}

// Rounds down, so -1 ms is second -1 and not 0.
int64_t TimeUtils::GetUtcTimestampSeconds(DateTime date) { return int64_t(std::floor(double(date.UnixMs()) / 1000)); }

DateTime TimeUtils::GetNextUtc12AtNoonDate() {
    int64_t now = GetCurrentUtcTimestampMillis(), noon = DayOf(now) * MsInADay + MsInADay / 2;
    // At noon exactly the result is the noon of the next day, so it always lies in the future.
    return DateTime::FromUnixMs(noon <= now ? noon + MsInADay : noon);
}

double TimeUtils::GetSecondsBetweenTimestampAndUtcNow(int64_t timestamp) {
    return GetSecondsBetweenTimestamps(timestamp, GetCurrentUtcTimestampMillis());
}
double TimeUtils::GetHoursBetweenTimestampAndNow(int64_t timestamp) {
    return GetSecondsBetweenTimestampAndUtcNow(timestamp) / SecondsInAnHour;
}
double TimeUtils::GetSecondsBetweenUtcNowAndTimestamp(int64_t timestamp) {
    // The same distance with the opposite sign, as in the pair for hours.
    return -GetSecondsBetweenTimestampAndUtcNow(timestamp);
}
double TimeUtils::GetHoursBetweenNowAndTimestamp(int64_t timestamp) {
    return -GetHoursBetweenTimestampAndNow(timestamp);
}
double TimeUtils::GetSecondsBetweenDateAndNow(DateTime date) {
    return GetSecondsBetweenTimestampAndUtcNow(date.UnixMs());
}

int64_t TimeUtils::AddSecondsToUtcTimestamp(int64_t utcTimestamp, double seconds) {
    // Rounds to the nearest ms, and a negative number of seconds moves the timestamp back.
    return utcTimestamp + RoundedMs(seconds);
}
int64_t TimeUtils::AddDaysToUtcTimestamp(int64_t utcTimestamp, double days) {
    return AddSecondsToUtcTimestamp(utcTimestamp, days * SecondsInADay);
}
int64_t TimeUtils::AddDaysToCurrentUtcTimestamp(double days) {
    return AddDaysToUtcTimestamp(GetCurrentUtcTimestampMillis(), days);
}

int TimeUtils::GetTotalDaysBetweenTimestamps(int64_t from, int64_t to) {
    // A timestamp of 0 counts as not set and gives 0 days. Otherwise this counts the midnights in
    // between, and the result is negative if to lies on an earlier day.
    return from && to ? int(DayOf(to) - DayOf(from)) : 0;
}
int TimeUtils::GetTotalDaysBetweenTimestampAndNow(int64_t timestamp) {
    return GetTotalDaysBetweenTimestamps(timestamp, GetCurrentUtcTimestampMillis());
}
int TimeUtils::GetTotalDaysBetweenNowAndTimestamp(int64_t timestamp) {
    return GetTotalDaysBetweenTimestamps(GetCurrentUtcTimestampMillis(), timestamp);
}

std::string TimeUtils::FormatSecondsToTimeString(float seconds, bool mustShowMinutes) {
    Span s(double{seconds});
    if (s.Days) return s.Hours ? Format("%dD %02dH", s.Days, s.Hours) : Format("%dD", s.Days);
    if (s.Hours) return Format("%02dH %02dM", s.Hours, s.Minutes);
    if (s.Minutes || mustShowMinutes) return Format("%02dM %02dS", s.Minutes, s.Seconds);
    return Format("%02dS", s.Seconds);
}

std::string TimeUtils::FormatMinutesToTimeString(float minutes, bool mustShowMinutes) {
    Span s(double{minutes} * SecondsInMinute);
    // Hours are dropped as soon as there is a day: 1500 minutes are 25 hours and show as "1D".
    if (s.Days) return Format("%dD", s.Days);
    if (!s.Hours) return Format("%dM", s.Minutes);
    return mustShowMinutes ? Format("%dH %dM", s.Hours, s.Minutes) : Format("%dH", s.Hours);
}

std::string TimeUtils::FormatHoursToTimeString(int hours, bool hoursOnly) {
    if (hoursOnly || hours < HoursInADay) return Format("%dH", hours);
    return Format("%ldD", std::lround(double(hours) / HoursInADay)); // 30 hours are "1D", 36 are "2D"
}

std::optional<DateTime> TimeUtils::GetUtcDateFromString(std::string_view utcDateString) {
    DateTime date;
    return DateTime::Parse(utcDateString, date) ? std::optional(date) : std::nullopt;
}

PassedPeriods TimerUtils::GetCyclesAndTimeOffsetBetweenTimestamps(int64_t now, int64_t end, double period) {
    double ahead = double(end - now) / 1000;
    // The clock may also have been set back.
    if (ahead > 0 || period <= 0) return {0, std::clamp(ahead, 0.0, std::max(period, 0.0))};
    // With a period of 60 and an end 130 s ago, 2 whole periods fit after that end. The end itself
    // counts too, which makes 3, and 3 * 60 - 130 = 50 s are left. An end exactly now gives 1
    // period and a full 60 s.
    double passed = std::floor(-ahead / period);
    // The limit keeps the count within 32 bits.
    return {uint32_t(std::min(passed + 1, 4e9)), period * (passed + 1) + ahead};
}
