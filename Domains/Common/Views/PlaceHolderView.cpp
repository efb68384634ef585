#include "engine/scene/Widgets/Image.h"

namespace {

// For a picture that only marks a place in a template. Players never see it.
class PlaceHolderView : public Component {
    void Created() override { _image->SetPicture(nullptr); }
    Ref<Image> _image;
    DESIGN(Component, _image)
};

} // namespace

COMPONENT(PlaceHolderView)
