#pragma once

ENUM(MemoryState, High = 0, Medium = 1, Low = 2, Critical = 3) // how much the device has left

struct DeviceMemoryInfo {
    int64_t TotalSystemMemory = 0; // bytes
    int64_t AllocatedSystemMemory = 0;
    int64_t TesselUsedMemory = 0; // by this game
    float MemoryUsageRatio = 0;
    ::MemoryState MemoryState{};
};

struct MonitoringConfiguration {
    bool DetectAnr = true; // whether the game stood still and answered nobody
    int32_t TimeoutAnrMilliseconds = 5000;
};

// How the device copes with the game.
class IDevicePerformanceService {
public:
    virtual ~IDevicePerformanceService() = default;
    Event<MemoryState> OnMemoryStateChanged; // while it monitors
    virtual void StartMonitoring() = 0;
    virtual int CurrentFrameRate() const = 0;           // frames in the last second
    virtual MemoryState CurrentMemoryState() const = 0; // at the last look
    virtual DeviceMemoryInfo GetMemoryInfo() const = 0; // these look anew
    virtual MemoryState GetMemoryState() const = 0;
    virtual int GetAvailableMemoryMb() const = 0;
    virtual bool ShouldPreloadImages() const = 0;
};
