#pragma once
#include "engine/scene/Fields.h"

// Lifts its object with all below it in front of others, a lesson's dark or a popup, and puts it back.
class CanvasSettingsUI : public Component {
public:
    void Highlight(int layer, const std::string& sortingLayer); // on its own layer it never sinks below its usual place
    void StopHighlight();
    void OverrideCanvas(const std::string& sortingLayer);
    void StopOverridingCanvas();
    void SetSortingOrder(int sortingOrder, bool isSameSortingLayer);
    void ResetSortingOrder();
    void SetInteractable(bool active) { GetObject().SetTouchable(active); }
    void SetSize(Vec2 size) { GetObject().SetSize(size); }
    void SetStandardSize() { GetObject().SetSize(_standardSize); }

    void Created() override;

private:
    std::optional<Sort> _standard;
    Vec2 _standardSize;
};
