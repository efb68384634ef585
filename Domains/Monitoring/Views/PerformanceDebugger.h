#pragma once
#include "Domains/Data/Monitoring/IDevicePerformanceService.h"
#include "Domains/Data/Monitoring/IPerformanceDebugger.h"
#include "engine/scene/Widgets/Label.h"

class PerformanceDebugger : public Service, public IPerformanceDebugger {
public:
    void ToggleMetricsVisibility(bool visible) override;
    void Tick(float seconds) override;

private:
    Ref<Object> _metrics;
    Inject<IDevicePerformanceService> _performance;
};
