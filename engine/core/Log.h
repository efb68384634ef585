#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error };

// One line on the console, from any thread. The tag says who speaks; a line below the lowest level only reaches the
// listener.
void Log(LogLevel level, std::string_view text, std::string_view tag = {});
inline void LogInfo(std::string_view text, std::string_view tag = {}) { Log(LogLevel::Info, text, tag); }
inline void LogWarning(std::string_view text, std::string_view tag = {}) { Log(LogLevel::Warning, text, tag); }
inline void LogError(std::string_view text, std::string_view tag = {}) { Log(LogLevel::Error, text, tag); }
void LogSilently(LogLevel level, std::string_view text, std::string_view tag = {}); // to the listener alone
void SetLowestLogLevel(LogLevel level);
std::vector<std::string> LoggedErrors(); // lines of level Error on the console so far

// Hears every line as well, on the thread that logs it; it must not log itself. None: nobody does.
using LogListener = std::function<void(LogLevel level, std::string_view text, std::string_view tag)>;
void SetLogListener(LogListener listener);

// While one of these lives, it takes the lines in place of the console: "warning [Files] game is damaged".
class LogCatcher {
public:
    LogCatcher();
    ~LogCatcher();
    LogCatcher(const LogCatcher&) = delete;
    std::vector<std::string> Lines() const;
    int Count(std::string_view text) const; // of lines that hold it

private:
    friend void Log(LogLevel, std::string_view, std::string_view);
    std::vector<std::string> _lines;
    LogCatcher* _before;
};

} // namespace engine
