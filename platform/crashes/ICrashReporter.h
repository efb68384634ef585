#pragma once
#include <exception>

// Tells the game's makers what went wrong on a player's device, with what happened just before. Any thread may use it.
class ICrashReporter {
public:
    virtual ~ICrashReporter() = default;
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0; // stands in every report
    virtual void Log(std::string_view line) = 0;                                     // goes along with the next one
    virtual void ReportException(const std::exception& exception) = 0;               // the game goes on
};
