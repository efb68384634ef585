#pragma once

// Layers of the drawing order that lie over everything else, popups too.
struct CanvasName {
    static constexpr const char* OverlayUI = "OverlayUI";
};
