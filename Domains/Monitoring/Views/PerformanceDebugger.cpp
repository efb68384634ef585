#include "Domains/Monitoring/Views/PerformanceDebugger.h"
#include "engine/scene/Scenes.h"

void PerformanceDebugger::ToggleMetricsVisibility(bool visible) {
    if (!visible) return Destroy(_metrics);
    if (_metrics) return;
    _metrics = Instantiate("widgets/metrics");
    Scenes::Keep(_metrics);
}

void PerformanceDebugger::Tick(float) {
    if (!_metrics) return;
    int memory = int(_performance->GetMemoryInfo().TesselUsedMemory >> 20);
    _metrics->Find<Label>("text")->SetText(Format("%d fps, %d MB", _performance->CurrentFrameRate(), memory));
}
