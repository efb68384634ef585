#pragma once

namespace engine {
class Object;
}

// A place in the drawing order, as CanvasSettingsUI::Highlight wants it.
struct CanvasLayerData {
    std::string Name; // of the sorting layer
    int Order = 0;
    static CanvasLayerData FromCanvas(const Object& canvas, int orderOffset = 0); // so much above that canvas
};
