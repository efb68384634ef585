#pragma once

namespace engine {
class Object;
}

// A place in the drawing order, for CanvasSettingsUI::Highlight.
struct CanvasLayerData {
    std::string Name; // the name of the sorting layer
    int Order = 0;
    // The same layer, with an order that is higher by orderOffset.
    static CanvasLayerData FromCanvas(const Object& canvas, int orderOffset = 0);
};
