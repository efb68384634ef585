#pragma once
#include "Domains/Data/Cameras/ICameraService.h"
#include "engine/scene/Widgets/Shade.h"

// Stands on a scene's top object and shows all below it, before a background of its own that is clear at first.
class GameCamera : public Shade {
public:
    GameCamera() { SetTint(Color::Hex(0xFFFFFF, 0)); }
    void SetContent(bool on) { Show(on, _rendering); } // what isn't drawn goes on all the same
    void SetRendering(bool on) { Show(_content, on); }

private:
    void Show(bool content, bool rendering);
    bool _content = true, _rendering = true; // drawn when both are on
};

class CameraUtils {
public:
    static Ref<GameCamera> MainCamera(); // the first that stands in the scene
};
