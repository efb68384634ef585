#pragma once

namespace engine {
class Object;
}
class GameCamera;

ENUM(GameCameraType, World, Ui)

// Where a camera looks and where its right side is. Z goes into the picture.
struct CameraAxis {
    float X = 0, Y = 0, Z = 0;
    bool operator==(const CameraAxis&) const = default;
};

class ICameraServiceSubscription {
public:
    virtual ~ICameraServiceSubscription() = default;
    virtual void SubscribeCamera(GameCameraType type, Ref<GameCamera> camera) = 0; // the first of a role stays
    virtual void UnSubscribeCamera(GameCameraType type) = 0;
};

// The game has one world, and every camera looks at the same part of it: the window's. A camera is a role that can be
// switched off with all it shows. Asking for a role the scene lacks is logged and gives nothing.
class ICameraService {
public:
    virtual ~ICameraService() = default;
    virtual Ref<GameCamera> GetCamera(GameCameraType type) const = 0; // the main one when the scene lacks that role
    virtual void SetCanvasCamera(GameCameraType type, Ref<Object> canvas) = 0; // it is shown by that one from now on
    // What a camera shows can be switched off in two ways; it is drawn when both are on.
    virtual void TurnCameraCullingMasksOn(GameCameraType type) = 0;
    virtual void TurnCameraCullingMasksOff(GameCameraType type) = 0;
    virtual void TurnCameraRenderingOn(GameCameraType type) = 0;
    virtual void TurnCameraRenderingOff(GameCameraType type) = 0;

    // Screen points are pixels from the upper left corner, in the viewport the lower left corner is 0 0 and the upper
    // right one 1 1.
    virtual Vec2 WorldToScreenPoint(GameCameraType type, Vec2 worldPoint) const = 0;
    virtual Vec2 WorldToViewPortPoint(GameCameraType type, Vec2 worldPoint) const = 0;
    virtual Vec2 ScreenToWorldPoint(GameCameraType type, Vec2 screenPoint) const = 0;
    virtual Vec2 ScreenToViewPort(GameCameraType type, Vec2 screenPoint) const = 0;
    virtual Vec2 ScreenPointToCanvasInCameraSpacePoint(Ref<Object> rect, Vec2 screenPoint,
                                                       GameCameraType cameraType) const = 0;
    virtual Ref<Object> ScreenPointToRay(GameCameraType type) const = 0; // what lies under the player's finger
    virtual Ref<Object> ScreenCenterToRay(GameCameraType type) const = 0;

    virtual float GetAspectRatio(GameCameraType type) const = 0; // width by height
    virtual Vec2 GetCameraPosition(GameCameraType type) const = 0;
    virtual CameraAxis GetCameraForward(GameCameraType type) const = 0;
    virtual CameraAxis GetCameraRight(GameCameraType type) const = 0;
    virtual bool IsPointOnScreen(GameCameraType type, Vec2 worldPoint) const = 0;
};
