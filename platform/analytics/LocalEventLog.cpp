#include "platform/analytics/LocalEventLog.h"
#include "engine/core/Files.h"

#include <fstream>
#include <random>

static constexpr uintmax_t LargestFile = 4 << 20; // about ten thousand events; then a new log begins

std::filesystem::path LocalEventLog::Folder() { return DataFolder() / "events"; }

void LocalEventLog::Write(const std::string& log, const std::string& line) {
    auto path = Folder() / (log + ".txt");
    std::error_code absent;
    bool isFull = std::filesystem::file_size(path, absent) > LargestFile && !absent;
    if (isFull) std::filesystem::rename(path, Folder() / (log + "-previous.txt"), absent);
    std::string text;
    if (absent || isFull) {
        std::filesystem::create_directories(Folder(), absent);
        text = log + " " + std::to_string(std::random_device()()) + std::to_string(std::random_device()()) + "\n";
    }
    text += DateTime::FromUnixMs(Clocks::UtcNow()).Text() + " " + line + "\n";
    std::ofstream(path, std::ios::app) << text; // a single write, so that lines stay whole
}
