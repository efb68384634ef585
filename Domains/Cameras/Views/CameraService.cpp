/*
 * Finds the camera for a role and answers questions about points, shape and direction. Nearly
 * every call goes through Find, which logs a missing camera; the caller then gets a neutral
 * result. The role decides whether there is an answer, but not its value: the conversions all read
 * the one view in Screen::Shown(), so two subscribed cameras give the same numbers. Switching
 * content or rendering is passed on to the camera itself.
 */
#include "Domains/Cameras/Views/CameraService.h"
#include "engine/core/Log.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Scenes.h"

static constexpr const char* LogTag = "CameraService";

Ref<GameCamera> CameraService::Find(GameCameraType type) const {
    auto found = _cameras.find(type);
    // An entry can outlive its camera, so the reference is tested as well as the key.
    if (found != _cameras.end() && found->second) return found->second;
    LogError("camera not found, in scene: " + Scenes::Current(), LogTag);
    return {};
}
Ref<GameCamera> CameraService::GetCamera(GameCameraType type) const {
    auto found = _cameras.find(type);
    // Doesn't use Find: a missing role falls back to the main camera without a log line.
    return found != _cameras.end() && found->second ? found->second : CameraUtils::MainCamera();
}

void CameraService::SubscribeCamera(GameCameraType type, Ref<GameCamera> camera) {
    // The first camera keeps the role while it lives. An entry whose camera is gone tests as empty
    // and can be taken over.
    if (_cameras[type]) return LogError("Camera already subscribed!", LogTag);
    _cameras[type] = camera;
}

void CameraService::SetCanvasCamera(GameCameraType type, Ref<Object> canvas) {
    // As a child of the camera's object, the canvas is hidden together with it.
    if (auto camera = Find(type)) canvas->SetParent(&camera->GetObject(), true);
}
void CameraService::TurnCameraCullingMasksOn(GameCameraType type) {
    if (auto camera = Find(type)) camera->SetContent(true);
}
void CameraService::TurnCameraCullingMasksOff(GameCameraType type) {
    if (auto camera = Find(type)) camera->SetContent(false);
}
void CameraService::TurnCameraRenderingOn(GameCameraType type) {
    if (auto camera = Find(type)) camera->SetRendering(true);
}
void CameraService::TurnCameraRenderingOff(GameCameraType type) {
    if (auto camera = Find(type)) camera->SetRendering(false);
}

// Gives the place of a point inside an area, from 0 to 1: with X = -2 and W = 4, the point 1 gives
// 3 / 4 = 0.75. Points outside go below 0 or above 1, and the area must not be empty.
static Vec2 PartOf(const Rect& area, Vec2 point) { return {(point.X - area.X) / area.W, (point.Y - area.Y) / area.H}; }
static Ref<Object> Under(Vec2 world) {
    auto touched = Stage::Touched(world);
    // The first object in the list counts; null if nothing is there.
    return touched.empty() ? nullptr : &touched.front()->GetObject();
}

Vec2 CameraService::WorldToScreenPoint(GameCameraType type, Vec2 worldPoint) const {
    return Find(type) ? Screen::Shown().ToPixel(worldPoint) : Vec2{};
}
Vec2 CameraService::WorldToViewPortPoint(GameCameraType type, Vec2 worldPoint) const {
    return Find(type) ? PartOf(Screen::Shown().Shown(), worldPoint) : Vec2{};
}
Vec2 CameraService::ScreenToWorldPoint(GameCameraType type, Vec2 screenPoint) const {
    return Find(type) ? Screen::Shown().ToWorld(screenPoint) : Vec2{};
}
Vec2 CameraService::ScreenToViewPort(GameCameraType type, Vec2 screenPoint) const {
    // The camera is looked up in the called method, so a missing one is logged once and not twice.
    return WorldToViewPortPoint(type, Screen::Shown().ToWorld(screenPoint));
}
Vec2 CameraService::ScreenPointToCanvasInCameraSpacePoint(Ref<Object> rect, Vec2 screenPoint,
                                                          GameCameraType cameraType) const {
    return Find(cameraType) ? rect->ToLocal(Screen::Shown().ToWorld(screenPoint)) : Vec2{};
}
Ref<Object> CameraService::ScreenPointToRay(GameCameraType type) const {
    return Find(type) ? Under(Pointer::Position()) : nullptr;
}
Ref<Object> CameraService::ScreenCenterToRay(GameCameraType type) const {
    return Find(type) ? Under(Screen::Shown().Centre) : nullptr;
}

float CameraService::GetAspectRatio(GameCameraType type) const {
    // -1 can't be a real ratio, so callers can tell a missing camera from any screen.
    return Find(type) ? float(Screen::Shown().W) / float(Screen::Shown().H) : -1;
}
Vec2 CameraService::GetCameraPosition(GameCameraType type) const {
    return Find(type) ? Screen::Shown().Centre : Vec2{};
}
CameraAxis CameraService::GetCameraForward(GameCameraType type) const {
    // The view is flat and doesn't turn, so the axes are constants. Without a camera all three
    // parts are those of an empty CameraAxis.
    return Find(type) ? CameraAxis{0, 0, 1} : CameraAxis{};
}
CameraAxis CameraService::GetCameraRight(GameCameraType type) const {
    return Find(type) ? CameraAxis{1, 0, 0} : CameraAxis{};
}
bool CameraService::IsPointOnScreen(GameCameraType type, Vec2 worldPoint) const {
    return Find(type) && Screen::Shown().Shown().Contains(worldPoint);
}
