#pragma once
#include <exception>

// Reports errors on players' devices to us, with the log lines just before. Can be used from any thread.
class ICrashReporter {
public:
    virtual ~ICrashReporter() = default;
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0; // part of every report
    virtual void Log(std::string_view line) = 0;                                     // part of the next report
    virtual void ReportException(const std::exception& exception) = 0;               // a report; the game continues
};
