#pragma once
#include "engine/draw/View.h"
#include "engine/scene/Fields.h"

namespace engine {

// The part of the world that the player sees. The program reports the window's size, and the game moves the camera.
class Screen {
public:
    static const View& Shown();
    static void Resize(int w, int h); // pixels
    static void Look(Vec2 centre, float zoom = 1);
    static void ReserveBottom(float units); // keeps canvases away from a banner of another program
    static Event<> Changed;
};

// Keeps its object over the whole screen, wherever the camera looks. Lengths below that object are interface units: at
// least 1440 across and 2560 up, more on other shapes of screen.
class Canvas : public Component {
public:
    void Created() override;

private:
    void Fit();
};

} // namespace engine
