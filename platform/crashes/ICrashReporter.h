#pragma once
#include <exception>

// Reports errors on players' devices to us, with the log lines just before. Can be used from any thread.
class ICrashReporter {
public:
    virtual ~ICrashReporter() = default;
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0; // every report contains it
    virtual void Log(std::string_view line) = 0;                                     // the next report contains it
    virtual void ReportException(const std::exception& exception) = 0; // sends a report. The game continues
};
