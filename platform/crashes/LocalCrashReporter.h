#pragma once
#include "platform/crashes/ICrashReporter.h"

#include <deque>
#include <mutex>

// Adds reports to crashes.txt in the data folder. It must not log anything, because the log calls it.
class LocalCrashReporter : public Service, public ICrashReporter {
public:
    void SetCustomKey(const std::string& key, const std::string& value) override;
    void Log(std::string_view line) override;
    void ReportException(const std::exception& exception) override;

private:
    std::mutex _turn;
    std::map<std::string, std::string> _keys;
    std::deque<std::string> _lines;
};
