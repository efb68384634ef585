#include "Domains/Sketchbook/Views/SketchBookLook.h"

namespace {

// In the studio: what the player designed last is worn where the gown stands before.
class StudioLook : public Component {
public:
    void Start() override {
        int32_t outfit = _model->LastDesigned();
        if (!outfit) return;
        Listen(AddressableLoadingTracker::Of(_model->GetObject())->OnAllSpritesLoaded,
               [this] { _gown->SetActive(false); });
        _model->Show(outfit);
    }
    DESIGN(Component, _gown, _model)

private:
    Ref<Object> _gown;
    Ref<SketchBookLook> _model;
};
COMPONENT(StudioLook)

} // namespace
