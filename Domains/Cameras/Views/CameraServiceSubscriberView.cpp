#include "Domains/Cameras/Views/GameCamera.h"

namespace {

// Gives the camera of the same object its role.
class CameraServiceSubscriberView : public Component {
public:
    void Created() override { _cameraServiceSubscription->SubscribeCamera(_cameraType, _camera); }
    DESIGN(Component, _cameraType, _camera)

private:
    GameCameraType _cameraType = GameCameraType::Ui;
    Ref<GameCamera> _camera;
    Inject<ICameraServiceSubscription> _cameraServiceSubscription;
};
COMPONENT(CameraServiceSubscriberView)

} // namespace
