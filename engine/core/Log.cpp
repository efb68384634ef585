#include "engine/core/Log.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <ctime>
#include <mutex>
#include <unistd.h>

namespace engine {

static std::mutex turn;
static LogCatcher* catcher = nullptr;
static std::vector<std::string> errors;
static std::atomic<LogLevel> lowest = LogLevel::Debug;

void SetLowestLogLevel(LogLevel level) { lowest = level; }

// A separate lock: SetLogListener waits until the old listener has finished its line.
static std::mutex listening;
static LogListener listener;
void SetLogListener(LogListener heard) {
    std::lock_guard mine(listening);
    listener = std::move(heard);
}
void LogSilently(LogLevel level, std::string_view text, std::string_view tag) {
    std::lock_guard mine(listening);
    if (listener) listener(level, text, tag);
}

std::vector<std::string> LoggedErrors() {
    std::lock_guard mine(turn);
    return errors;
}

static void Print(LogLevel level, const std::string& line) {
    static const bool coloured = isatty(STDERR_FILENO);
    const char* color = !coloured || level < LogLevel::Warning ? ""
                        : level == LogLevel::Error             ? "\033[31m"
                                                               : "\033[33m";
    char time[16];
    std::time_t now = std::time(nullptr);
    std::tm parts{};
    std::strftime(time, sizeof time, "%H:%M:%S ", localtime_r(&now, &parts));
    std::fprintf(stderr, "%s%s%s%s\n", time, color, line.c_str(), *color ? "\033[0m" : "");
}

void Log(LogLevel level, std::string_view text, std::string_view tag) {
    LogSilently(level, text, tag);
    if (level < lowest) return;
    static constexpr std::string_view names[] = {"", "", "warning ", "error "};
    std::string line(names[int(level)]);
    if (!tag.empty()) line += "[" + std::string(tag) + "] ";
    line += text;
    std::lock_guard mine(turn);
    if (catcher) return catcher->_lines.push_back(std::move(line));
    Print(level, line);
    if (level == LogLevel::Error) errors.push_back(std::move(line));
}

LogCatcher::LogCatcher() {
    std::lock_guard mine(turn);
    _before = std::exchange(catcher, this);
}
LogCatcher::~LogCatcher() {
    std::lock_guard mine(turn);
    catcher = _before;
}
std::vector<std::string> LogCatcher::Lines() const {
    std::lock_guard mine(turn);
    return _lines;
}
int LogCatcher::Count(std::string_view text) const {
    return int(std::ranges::count_if(Lines(), [&](auto& line) { return line.contains(text); }));
}

} // namespace engine
