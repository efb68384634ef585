#pragma once
#include "engine/scene/Fields.h"

// Moves its object in front of others, like a popup or the dark layer of a lesson, and back again.
class CanvasSettingsUI : public Component {
public:
    // Moves it to that sorting layer, but never below its usual place.
    void Highlight(int layer, const std::string& sortingLayer);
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
