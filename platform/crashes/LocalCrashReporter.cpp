#include "platform/crashes/LocalCrashReporter.h"
#include "engine/core/Files.h"

#include <fstream>

static constexpr size_t KeptLines = 30;
static constexpr uintmax_t LargestFile = 1 << 20; // then the file starts again

void LocalCrashReporter::SetCustomKey(const std::string& key, const std::string& value) {
    std::lock_guard mine(_turn);
    _keys[key] = value;
}

void LocalCrashReporter::Log(std::string_view line) {
    std::lock_guard mine(_turn);
    if (_lines.size() == KeptLines) _lines.pop_front();
    _lines.emplace_back(line);
}

void LocalCrashReporter::ReportException(const std::exception& exception) {
    std::lock_guard mine(_turn);
    auto path = DataFolder() / "crashes.txt";
    std::error_code absent;
    auto size = std::filesystem::file_size(path, absent);
    std::ofstream file(path, !absent && size > LargestFile ? std::ios::trunc : std::ios::app);
    file << DateTime::FromUnixMs(Clocks::DeviceNow()).Text() << " " << exception.what() << "\n";
    for (auto& [key, value] : _keys) file << "  " << key << ": " << value << "\n";
    for (auto& line : _lines) file << "  " << line << "\n";
    _lines.clear();
}
