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
struct DateText {
    std::string_view Rest;
    bool Number(size_t digits, int& value) {
        if (Rest.size() < digits) return false;
        auto end = Rest.data() + digits;
        if (Rest[0] < '0' || Rest[0] > '9' || std::from_chars(Rest.data(), end, value).ptr != end) return false;
        Rest.remove_prefix(digits);
        return true;
    }
    bool Skip(char c) {
        if (!Rest.starts_with(c)) return false;
        Rest.remove_prefix(1);
        return true;
    }
    int64_t Fraction() { // in ticks
        int64_t ticks = 0, unit = DateTime::TicksPerSecond;
        for (; !Rest.empty() && Rest[0] >= '0' && Rest[0] <= '9'; Rest.remove_prefix(1))
            ticks += (Rest[0] - '0') * (unit /= 10);
        return ticks;
    }
};
} // namespace

bool DateTime::Parse(std::string_view input, DateTime& out) {
    using namespace std::chrono;
    DateText text{input};
    int y, mo, d, h = 0, mi = 0, s = 0, offsetHours = 0, offsetMinutes = 0;
    if (!text.Number(4, y) || !text.Skip('-') || !text.Number(2, mo) || !text.Skip('-') || !text.Number(2, d))
        return false;
    year_month_day date{year(y), month(unsigned(mo)), day(unsigned(d))};
    if (!date.ok() || y < 1) return false;
    int64_t ticks = 0;
    if (text.Skip('T') || text.Skip(' ')) {
        if (!text.Number(2, h) || !text.Skip(':') || !text.Number(2, mi)) return false;
        if (text.Skip(':') && !text.Number(2, s)) return false;
        if (text.Skip('.')) ticks = text.Fraction();
        if (h > 23 || mi > 59 || s > 59) return false;
    }
    auto clock = text.Skip('Z') ? Clock::Utc : Clock::Unspecified;
    if (bool east = text.Skip('+'); east || text.Skip('-')) {
        if (!text.Number(2, offsetHours)) return false;
        if (text.Skip(':'), !text.Rest.empty() && !text.Number(2, offsetMinutes)) return false;
        if (east) offsetHours = -offsetHours, offsetMinutes = -offsetMinutes;
        clock = Clock::Utc;
    }
    if (!text.Rest.empty()) return false;
    int64_t days = sys_days(date).time_since_epoch().count();
    int64_t seconds = ((days * 24 + h + offsetHours) * 60 + mi + offsetMinutes) * 60 + s;
    out = FromTicks(UnixEpoch + seconds * TicksPerSecond + ticks, clock);
    return true;
}

} // namespace engine
