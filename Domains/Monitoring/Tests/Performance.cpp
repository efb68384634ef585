#include "Domains/Monitoring/DevicePerformanceService.h"
#include "Domains/Monitoring/Views/PerformanceDebugger.h"
#include "engine/core/Log.h"
#include "engine/scene/Tests/Helpers.h"

#include <thread>

TEST_CASE("the device's memory is measured, and a game that stands still is logged") {
    Services scope;
    LogCatcher log;
    auto& performance =
        scope.Add<DevicePerformanceService, IDevicePerformanceService>(MonitoringConfiguration{true, 50});
    scope.Start();
    auto memory = performance.GetMemoryInfo();
    CHECK(memory.TesselUsedMemory > 1 << 20);
    CHECK(memory.AllocatedSystemMemory > memory.TesselUsedMemory / 2);
    CHECK(memory.TotalSystemMemory > memory.AllocatedSystemMemory);
    CHECK(performance.GetAvailableMemoryMb() > 0);

    Loop::Frame(0.1f);
    performance.StartMonitoring();
    std::this_thread::sleep_for(std::chrono::milliseconds(60));
    Loop::Frame(0.1f);
    CHECK(log.Count("stood still") == 1);
}

TEST_CASE_FIXTURE(TestContent, "developers can see speed and memory in a corner") {
    Template("widgets/metrics", "<object name='metrics'><object name='text'><Label/></object></object>");
    Services scope;
    LogCatcher log;
    scope.Add<DevicePerformanceService, IDevicePerformanceService>();
    auto& debugger = scope.Add<PerformanceDebugger, IPerformanceDebugger>();
    scope.Start();
    debugger.ToggleMetricsVisibility(true);
    RunFrames(1);
    CHECK(World::Root().Find<Label>("metrics/text")->Text().ends_with(" MB"));
    debugger.ToggleMetricsVisibility(false);
    CHECK(!World::Root().Find("metrics"));
}
