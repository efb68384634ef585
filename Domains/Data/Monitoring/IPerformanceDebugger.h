#pragma once

class IPerformanceDebugger {
public:
    virtual ~IPerformanceDebugger() = default;
    virtual void ToggleMetricsVisibility(bool visible) = 0; // shows the figures in a corner, for developers
};
