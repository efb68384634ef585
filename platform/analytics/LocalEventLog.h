#pragma once
#include "platform/analytics/IEventLog.h"

#include <filesystem>

// The local version: events/NAME.txt in the data folder, for anybody to read. The first line is a name that no other
// log has: whoever gathers them from many devices needs it.
class LocalEventLog : public Service, public IEventLog {
public:
    void Write(const std::string& log, const std::string& line) override;
    static std::filesystem::path Folder();
};
