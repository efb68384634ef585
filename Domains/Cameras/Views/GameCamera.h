#pragma once
#include "Domains/Data/Cameras/ICameraService.h"
#include "engine/scene/Widgets/Shade.h"

// A component of a scene's top object. It shows or hides everything below, and can fill the background with a colour.
class GameCamera : public Shade {
public:
    GameCamera() { SetTint(Color::Hex(0xFFFFFF, 0)); }
    void SetContent(bool on) { Show(on, _rendering); } // hidden objects still run
    void SetRendering(bool on) { Show(_content, on); }

private:
    void Show(bool content, bool rendering);
    bool _content = true, _rendering = true; // objects are drawn while both are true
};

class CameraUtils {
public:
    static Ref<GameCamera> MainCamera(); // the first one in the scene
};
