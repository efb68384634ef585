/*
 * Declares the service that maps each role to one camera. Cameras enter through the subscription
 * interface, and the rest of the game asks through the other one. A camera has to subscribe before
 * its role is used: until then, points come back as zero, objects as null and the aspect ratio as
 * -1.
 */
#pragma once
#include "Domains/Cameras/Views/GameCamera.h"

class CameraService : public Service, public ICameraService, public ICameraServiceSubscription {
public:
    // Unlike the other calls, this one answers with the main camera if the role is free.
    Ref<GameCamera> GetCamera(GameCameraType type) const override;
    void SetCanvasCamera(GameCameraType type, Ref<Object> canvas) override;
    void TurnCameraCullingMasksOn(GameCameraType type) override;
    void TurnCameraCullingMasksOff(GameCameraType type) override;
    void TurnCameraRenderingOn(GameCameraType type) override;
    void TurnCameraRenderingOff(GameCameraType type) override;

    Vec2 WorldToScreenPoint(GameCameraType type, Vec2 worldPoint) const override;
    Vec2 WorldToViewPortPoint(GameCameraType type, Vec2 worldPoint) const override;
    Vec2 ScreenToWorldPoint(GameCameraType type, Vec2 screenPoint) const override;
    Vec2 ScreenToViewPort(GameCameraType type, Vec2 screenPoint) const override;
    Vec2 ScreenPointToCanvasInCameraSpacePoint(Ref<Object> rect, Vec2 screenPoint,
                                               GameCameraType cameraType) const override;
    Ref<Object> ScreenPointToRay(GameCameraType type) const override;
    Ref<Object> ScreenCenterToRay(GameCameraType type) const override;

    float GetAspectRatio(GameCameraType type) const override;
    Vec2 GetCameraPosition(GameCameraType type) const override;
    CameraAxis GetCameraForward(GameCameraType type) const override;
    CameraAxis GetCameraRight(GameCameraType type) const override;
    bool IsPointOnScreen(GameCameraType type, Vec2 worldPoint) const override;

    void SubscribeCamera(GameCameraType type, Ref<GameCamera> camera) override;
    // Frees the role whichever camera holds it; a role that isn't taken changes nothing.
    void UnSubscribeCamera(GameCameraType type) override { _cameras.erase(type); }

private:
    Ref<GameCamera> Find(GameCameraType type) const; // null and a log line if there is none
    // The references don't keep a camera alive, so an entry may be empty and has to be tested
    // before use.
    std::map<GameCameraType, Ref<GameCamera>> _cameras;
};
