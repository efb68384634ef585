#include "Domains/Data/Canvases/ICanvasService.h"

namespace {

class CanvasSubscriberView : public Component {
public:
    void Created() override { _canvasServiceSubscription->SubscribeCanvas(&GetObject(), _canvasTagTypes); }
    DESIGN(Component, _canvasTagTypes)

private:
    std::vector<CanvasTagType> _canvasTagTypes;
    Inject<ICanvasServiceSubscription> _canvasServiceSubscription;
};
COMPONENT(CanvasSubscriberView)

} // namespace
