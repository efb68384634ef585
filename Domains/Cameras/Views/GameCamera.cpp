/*
 * Shows a camera's object while content and rendering are both on, and remembers the main camera
 * until it is gone.
 */
#include "Domains/Cameras/Views/GameCamera.h"

void GameCamera::Show(bool content, bool rendering) {
    _content = content;
    _rendering = rendering;
    GetObject().SetAlpha(content && rendering ? 1 : 0);
}

Ref<GameCamera> CameraUtils::MainCamera() {
    static Ref<GameCamera> camera;
    if (!camera) camera = World::Find<GameCamera>();
    return camera;
}

COMPONENT(GameCamera)
