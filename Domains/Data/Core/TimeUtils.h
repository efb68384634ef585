#pragma once
#include <optional>

class IUtcTimeProvider {
public:
    virtual ~IUtcTimeProvider() = default;
    virtual DateTime TrueUtcNow() const = 0;
    virtual int64_t LocalTimeOffset() const = 0; // how many ms the device clock is behind
};

// Stored and compared moments are UTC timestamps: milliseconds since 1970. The game's day changes at 12:00 UTC.
class TimeUtils {
public:
    static constexpr int SecondsInAnHour = 3600, SecondsInMinute = 60, SecondsInADay = 86400, HoursInADay = 24;
    // Set once the true time is known, and then used instead of the device clock.
    static inline IUtcTimeProvider* UtcTimeProvider = nullptr;

    static DateTime UtcNow();
    static float MinutesToSeconds(float minutes) { return minutes * SecondsInMinute; }
    static int64_t GetUtcTimestampMillis(DateTime date) { return date.UnixMs(); }
    static int64_t GetUtcTimestampSeconds(DateTime date);
    static int64_t GetCurrentUtcTimestampMillis() { return UtcNow().UnixMs(); }
    static int64_t GetCurrentUtcTimestampSeconds() { return GetUtcTimestampSeconds(UtcNow()); }
    static DateTime GetNextUtc12AtNoonDate(); // at noon itself, the next day's. Otherwise the day would change twice
    static int64_t GetNextUtc12AtNoonTimestamp() { return GetNextUtc12AtNoonDate().UnixMs(); }
    static DateTime GetUtcDateForTimestamp(int64_t utcTimestamp) { return DateTime::FromUnixMs(utcTimestamp); }

    // Each returns the first moment minus the second.
    static double GetSecondsBetweenTimestamps(int64_t a, int64_t b) { return double(a - b) / 1000; }
    static double GetMinutesBetweenTimestamps(int64_t a, int64_t b) { return double(a - b) / 60'000; }
    static double GetHoursBetweenTimestamps(int64_t a, int64_t b) { return double(a - b) / 3'600'000; }
    static double GetSecondsBetweenTimestampAndUtcNow(int64_t timestamp);
    static double GetHoursBetweenTimestampAndNow(int64_t timestamp);
    static double GetSecondsBetweenUtcNowAndTimestamp(int64_t timestamp);
    static double GetHoursBetweenNowAndTimestamp(int64_t timestamp);
    static double GetSecondsBetweenDateAndNow(DateTime date);

    static int64_t AddSecondsToUtcTimestamp(int64_t utcTimestamp, double seconds);
    static int64_t AddDaysToUtcTimestamp(int64_t utcTimestamp, double days);
    static int64_t AddDaysToCurrentUtcTimestamp(double days);

    // Calendar days in UTC, or 0 if a timestamp is 0.
    static int GetTotalDaysBetweenTimestamps(int64_t from, int64_t to);
    static int GetTotalDaysBetweenTimestampAndNow(int64_t timestamp);
    static int GetTotalDaysBetweenNowAndTimestamp(int64_t timestamp);
    static bool IsToday(int64_t timestamp) { return timestamp && !GetTotalDaysBetweenTimestampAndNow(timestamp); }

    static std::string FormatSecondsToTimeString(float seconds, bool mustShowMinutes = false); // 1D 02H, 01H 01M, 09S
    static std::string FormatMinutesToTimeString(float minutes, bool mustShowMinutes = false); // 1D, 2H 5M, 7M
    static std::string FormatHoursToTimeString(int hours, bool hoursOnly = false);             // 5H, 2D
    // Returns nullopt if the text isn't a date.
    static std::optional<DateTime> GetUtcDateFromString(std::string_view utcDateString);
};

// How many periods of a repeating timer have ended, and how much of the current one is left.
struct PassedPeriods {
    uint32_t Count = 0;
    double SecondsLeft = 0;
};
class TimerUtils {
public:
    static PassedPeriods GetCyclesAndTimeOffsetBetweenTimestamps(int64_t now, int64_t end, double periodSeconds);
};
