#pragma once

ENUM(MemoryState, High = 0, Medium = 1, Low = 2, Critical = 3) // how much memory is free

struct DeviceMemoryInfo {
    int64_t TotalSystemMemory = 0; // bytes
    int64_t AllocatedSystemMemory = 0;
    int64_t TesselUsedMemory = 0; // how much memory this game uses
    float MemoryUsageRatio = 0;
    ::MemoryState MemoryState{};
};

struct MonitoringConfiguration {
    bool DetectAnr = true; // true: reports when the game doesn't react any more
    int32_t TimeoutAnrMilliseconds = 5000;
};

// Measures frame rate and memory.
class IDevicePerformanceService {
public:
    virtual ~IDevicePerformanceService() = default;
    Event<MemoryState> OnMemoryStateChanged; // fires only after StartMonitoring
    virtual void StartMonitoring() = 0;
    virtual int CurrentFrameRate() const = 0;           // frames in the last second
    virtual MemoryState CurrentMemoryState() const = 0; // the state at the last measurement
    virtual DeviceMemoryInfo GetMemoryInfo() const = 0; // this and the functions below measure again
    virtual MemoryState GetMemoryState() const = 0;
    virtual int GetAvailableMemoryMb() const = 0;
    virtual bool ShouldPreloadImages() const = 0;
};
