#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error };

// Prints one line on the console. May be called from any thread. The tag names the part of the game that logs. A line
// below the lowest level only goes to the listener.
void Log(LogLevel level, std::string_view text, std::string_view tag = {});
inline void LogInfo(std::string_view text, std::string_view tag = {}) { Log(LogLevel::Info, text, tag); }
inline void LogWarning(std::string_view text, std::string_view tag = {}) { Log(LogLevel::Warning, text, tag); }
inline void LogError(std::string_view text, std::string_view tag = {}) { Log(LogLevel::Error, text, tag); }
// Passes the line to the listener without printing it.
void LogSilently(LogLevel level, std::string_view text, std::string_view tag = {});
void SetLowestLogLevel(LogLevel level);
std::vector<std::string> LoggedErrors(); // all errors that were printed so far

// Also gets every line, on the thread that logs it. It must not log anything itself. An empty function removes it.
using LogListener = std::function<void(LogLevel level, std::string_view text, std::string_view tag)>;
void SetLogListener(LogListener listener);

// While a catcher exists, it collects the lines instead of printing them: "warning [Files] game is damaged".
class LogCatcher {
public:
    LogCatcher();
    ~LogCatcher();
    LogCatcher(const LogCatcher&) = delete;
    std::vector<std::string> Lines() const;
    int Count(std::string_view text) const; // how many lines contain the text

private:
    friend void Log(LogLevel, std::string_view, std::string_view);
    std::vector<std::string> _lines;
    LogCatcher* _before;
};

} // namespace engine
