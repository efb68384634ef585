/*
 * Collects messages from several threads in one list behind a lock, and hands out a sorted copy
 * without duplicates.
 */
#include "tools/content/Fault.h"
#include <algorithm>
#include <mutex>

static std::mutex lock;
static std::vector<std::string> lines;

static void Add(const std::filesystem::path& file, int line, const std::string& text) {
    std::lock_guard guard(lock);
    lines.push_back(file.string() + (line ? ":" + std::to_string(line) : "") + ": " + text);
}

void Report(const std::filesystem::path& file, int line, const std::string& what, const std::string& fix) {
    Add(file, line, "error: " + what + (fix.empty() ? "" : "; " + fix));
}

void Warn(const std::filesystem::path& file, int line, const std::string& what) { Add(file, line, "warning: " + what); }

std::vector<std::string> ReportedFaults() {
    std::lock_guard guard(lock);
    // Must come before unique, which only drops equal neighbours.
    std::ranges::sort(lines);
    lines.erase(std::ranges::unique(lines).begin(), lines.end());
    return lines;
}
