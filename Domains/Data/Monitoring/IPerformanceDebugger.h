#pragma once

class IPerformanceDebugger {
public:
    virtual ~IPerformanceDebugger() = default;
    virtual void ToggleMetricsVisibility(bool visible) = 0; // in a corner, for developers
};
