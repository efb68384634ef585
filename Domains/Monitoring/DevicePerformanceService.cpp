#include "Domains/Monitoring/DevicePerformanceService.h"
#include "engine/core/Log.h"

#include <fstream>
#include <unistd.h>

using namespace std::chrono;

void DevicePerformanceService::Tick(float) {
    auto now = steady_clock::now();
    NoticeStandstill(now);
    ++_frames;
    if (now - _secondStart < 1s) return;
    _frameRate = std::exchange(_frames, 0);
    _secondStart = now;
    LookAtMemory();
}

void DevicePerformanceService::NoticeStandstill(Moment now) {
    auto before = std::exchange(_lastFrame, now);
    auto ms = duration_cast<milliseconds>(now - before).count();
    if (!_isMonitoring || !_configuration.DetectAnr || before == Moment()) return;
    if (ms >= _configuration.TimeoutAnrMilliseconds)
        LogWarning("The game stood still for " + std::to_string(ms) + " ms", "DevicePerformanceService");
}

void DevicePerformanceService::LookAtMemory() {
    if (!_isMonitoring) return;
    auto state = GetMemoryState();
    if (state != std::exchange(_memoryState, state)) OnMemoryStateChanged(state);
}

// Reads a line like "MemAvailable:   12345 kB".
static int64_t SystemMemory(const std::string& wanted) {
    std::ifstream table("/proc/meminfo");
    std::string name, unit;
    for (int64_t kilobytes; table >> name >> kilobytes && std::getline(table, unit);)
        if (name == wanted) return kilobytes * 1024;
    return 0;
}

static int64_t OwnMemory() {
    int64_t all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * sysconf(_SC_PAGESIZE);
}

static MemoryState StateOf(float usage) {
    static constexpr std::array limits{0.7f, 0.85f, 0.95f};
    return MemoryState(std::ranges::upper_bound(limits, usage) - limits.begin());
}

DeviceMemoryInfo DevicePerformanceService::GetMemoryInfo() const {
    DeviceMemoryInfo info;
    info.TotalSystemMemory = SystemMemory("MemTotal:");
    info.AllocatedSystemMemory = info.TotalSystemMemory - SystemMemory("MemAvailable:");
    info.TesselUsedMemory = OwnMemory();
    if (info.TotalSystemMemory)
        info.MemoryUsageRatio = float(info.AllocatedSystemMemory) / float(info.TotalSystemMemory);
    info.MemoryState = StateOf(info.MemoryUsageRatio);
    return info;
}

int DevicePerformanceService::GetAvailableMemoryMb() const {
    auto info = GetMemoryInfo();
    return int((info.TotalSystemMemory - info.AllocatedSystemMemory) >> 20);
}
