#include "Domains/Monitoring/DevicePerformanceService.h"
#include "Domains/Monitoring/Views/PerformanceDebugger.h"

void AddMonitoring(Services& services) {
    services.Add<DevicePerformanceService, IDevicePerformanceService>();
    services.Add<PerformanceDebugger, IPerformanceDebugger>();
}
