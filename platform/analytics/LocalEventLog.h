#pragma once
#include "platform/analytics/IEventLog.h"

#include <filesystem>

// Writes events/NAME.txt in the data folder. The first line is a unique name, so that the cloud can tell the logs of
// many devices apart.
class LocalEventLog : public Service, public IEventLog {
public:
    void Write(const std::string& log, const std::string& line) override;
    static std::filesystem::path Folder();
};
