#pragma once

namespace engine {
class Object;
}
class GameCamera;

ENUM(GameCameraType, World, Ui)

// A direction of a camera. Z points into the picture.
struct CameraAxis {
    float X = 0, Y = 0, Z = 0;
    bool operator==(const CameraAxis&) const = default;
};

class ICameraServiceSubscription {
public:
    virtual ~ICameraServiceSubscription() = default;
    // Does nothing if the role already has a camera.
    virtual void SubscribeCamera(GameCameraType type, Ref<GameCamera> camera) = 0;
    virtual void UnSubscribeCamera(GameCameraType type) = 0;
};

// The game has one world, and all cameras show the same part of it, which fills the window. A camera is a role, so that
// everything it shows can be switched off. Requesting a role that the scene doesn't have logs an error and returns
// nothing.
class ICameraService {
public:
    virtual ~ICameraService() = default;
    virtual Ref<GameCamera> GetCamera(GameCameraType type) const = 0; // the main camera if the scene has no such role
    virtual void SetCanvasCamera(GameCameraType type, Ref<Object> canvas) = 0;
    // There are two switches for everything that a camera shows. It is drawn while both are on.
    virtual void TurnCameraCullingMasksOn(GameCameraType type) = 0;
    virtual void TurnCameraCullingMasksOff(GameCameraType type) = 0;
    virtual void TurnCameraRenderingOn(GameCameraType type) = 0;
    virtual void TurnCameraRenderingOff(GameCameraType type) = 0;

    // Screen points are pixels from the upper left corner. In the viewport, the lower left corner is 0 0 and the upper
    // right corner is 1 1.
    virtual Vec2 WorldToScreenPoint(GameCameraType type, Vec2 worldPoint) const = 0;
    virtual Vec2 WorldToViewPortPoint(GameCameraType type, Vec2 worldPoint) const = 0;
    virtual Vec2 ScreenToWorldPoint(GameCameraType type, Vec2 screenPoint) const = 0;
    virtual Vec2 ScreenToViewPort(GameCameraType type, Vec2 screenPoint) const = 0;
    virtual Vec2 ScreenPointToCanvasInCameraSpacePoint(Ref<Object> rect, Vec2 screenPoint,
                                                       GameCameraType cameraType) const = 0;
    virtual Ref<Object> ScreenPointToRay(GameCameraType type) const = 0; // the object under the player's finger
    virtual Ref<Object> ScreenCenterToRay(GameCameraType type) const = 0;

    virtual float GetAspectRatio(GameCameraType type) const = 0; // width divided by height
    virtual Vec2 GetCameraPosition(GameCameraType type) const = 0;
    virtual CameraAxis GetCameraForward(GameCameraType type) const = 0;
    virtual CameraAxis GetCameraRight(GameCameraType type) const = 0;
    virtual bool IsPointOnScreen(GameCameraType type, Vec2 worldPoint) const = 0;
};
