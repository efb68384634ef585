#pragma once
#include "Domains/Data/Monitoring/IDevicePerformanceService.h"

#include <chrono>

class DevicePerformanceService : public Service, public IDevicePerformanceService {
public:
    explicit DevicePerformanceService(MonitoringConfiguration configuration = {}) : _configuration(configuration) {}
    void Tick(float seconds) override;

    void StartMonitoring() override { _isMonitoring = true; }
    int CurrentFrameRate() const override { return _frameRate; }
    MemoryState CurrentMemoryState() const override { return _memoryState; }
    DeviceMemoryInfo GetMemoryInfo() const override;
    MemoryState GetMemoryState() const override { return GetMemoryInfo().MemoryState; }
    int GetAvailableMemoryMb() const override;
    bool ShouldPreloadImages() const override { return GetMemoryState() <= MemoryState::Medium; }

private:
    using Moment = std::chrono::steady_clock::time_point; // this clock stops while the device sleeps
    void NoticeStandstill(Moment now);
    void LookAtMemory();

    MonitoringConfiguration _configuration;
    bool _isMonitoring = false;
    Moment _lastFrame, _secondStart;
    int _frames = 0, _frameRate = 0;
    MemoryState _memoryState{};
};
