#include "engine/core/DateTime.h"

#include <charconv>
#include <chrono>
#include <cstdio>

namespace engine {

static constexpr int64_t LastTick = 3'155'378'975'999'999'999; // the last of the year 9999

DateTime DateTime::FromTicks(int64_t ticks, Clock clock) {
    if (ticks < 0) ticks = 0;
    if (ticks > LastTick) ticks = LastTick;
    return {uint64_t(ticks) | uint64_t(clock) << 62};
}

DateTime DateTime::FromUnixMs(int64_t ms) {
    if (ms > LastTick / TicksPerMs) ms = LastTick / TicksPerMs;
    if (ms < -UnixEpoch / TicksPerMs) ms = -UnixEpoch / TicksPerMs;
    return FromTicks(UnixEpoch + ms * TicksPerMs);
}

int64_t DateTime::UnixMs() const {
    int64_t since = Ticks() - UnixEpoch, ms = since / TicksPerMs;
    return since % TicksPerMs < 0 ? ms - 1 : ms;
}

std::string DateTime::Text() const {
    using namespace std::chrono;
    int64_t seconds = (Ticks() - UnixEpoch) / TicksPerSecond, rest = Ticks() % TicksPerSecond;
    if (Ticks() < UnixEpoch && rest) --seconds;
    sys_seconds moment{std::chrono::seconds(seconds)};
    auto day = floor<days>(moment);
    year_month_day date{day};
    hh_mm_ss time{moment - day};
    char text[64];
    std::snprintf(text, sizeof text, "%04d-%02u-%02uT%02d:%02d:%02d", int(date.year()), unsigned(date.month()),
                  unsigned(date.day()), int(time.hours().count()), int(time.minutes().count()),
                  int(time.seconds().count()));
    std::string result = text;
    if (rest) {
        std::snprintf(text, sizeof text, ".%07d", int(rest));
        result += text;
        result.erase(result.find_last_not_of('0') + 1);
    }
    return Whose() == Clock::Utc ? result + "Z" : result;
}

namespace {
// Reads a date from left to right, and adds up its parts as seconds since 1970 and ticks.
struct DateText {
    std::string_view Rest;
    int64_t Seconds = 0, Ticks = 0;

    bool Number(size_t digits, int& value) {
        if (Rest.size() < digits || Rest[0] < '0' || Rest[0] > '9') return false;
        auto end = Rest.data() + digits;
        if (std::from_chars(Rest.data(), end, value).ptr != end) return false;
        Rest.remove_prefix(digits);
        return true;
    }
    bool Skip(char c) {
        if (!Rest.starts_with(c)) return false;
        Rest.remove_prefix(1);
        return true;
    }
    bool Day() {
        using namespace std::chrono;
        int y, m, d;
        if (!Number(4, y) || !Skip('-') || !Number(2, m) || !Skip('-') || !Number(2, d)) return false;
        year_month_day date{year(y), month(unsigned(m)), day(unsigned(d))};
        if (!date.ok() || y < 1) return false;
        Seconds = sys_days(date).time_since_epoch().count() * int64_t(86400);
        return true;
    }
    bool TimeOfDay() {
        int h, m, s = 0;
        if (!Number(2, h) || !Skip(':') || !Number(2, m) || (Skip(':') && !Number(2, s))) return false;
        if (Skip('.')) Fraction();
        Seconds += (h * 60 + m) * 60 + s;
        return h < 24 && m < 60 && s < 60;
    }
    void Fraction() {
        int64_t unit = DateTime::TicksPerSecond;
        for (; !Rest.empty() && Rest[0] >= '0' && Rest[0] <= '9'; Rest.remove_prefix(1))
            Ticks += (Rest[0] - '0') * (unit /= 10);
    }
    bool Offset(int sign) { // +02:00 is two hours ahead of UTC
        int h, m = 0;
        if (!Number(2, h)) return false;
        Skip(':');
        if (!Rest.empty() && !Number(2, m)) return false;
        Seconds -= sign * (h * 60 + m) * 60;
        return true;
    }
};
} // namespace

bool DateTime::Parse(std::string_view input, DateTime& out) {
    DateText text{input};
    if (!text.Day()) return false;
    if ((text.Skip('T') || text.Skip(' ')) && !text.TimeOfDay()) return false;
    auto clock = Clock::Utc;
    if (text.Skip('+')) {
        if (!text.Offset(1)) return false;
    } else if (text.Skip('-')) {
        if (!text.Offset(-1)) return false;
    } else if (!text.Skip('Z')) clock = Clock::Unspecified;
    if (!text.Rest.empty()) return false;
    out = FromTicks(UnixEpoch + text.Seconds * TicksPerSecond + text.Ticks, clock);
    return true;
}

} // namespace engine
