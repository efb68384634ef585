#pragma once

// Layers of the drawing order that are in front of everything else, even popups.
struct CanvasName {
    static constexpr const char* OverlayUI = "OverlayUI";
};
