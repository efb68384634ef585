#pragma once
#include "Domains/Data/Widgets/FeatureLockUi.h"

// An entry of the footer: content/templates/board/footer. A feature derives its own from it; until then a tap says that
// it is still to come.
class BoardLowerMenuItemView : public Component {
public:
    void Created() override;
    bool TryClickLockedFeature(); // whether it may open; a closed lock bounces
    DESIGN(Component, _button, _lockUi)

protected:
    virtual void OnClick();
    Ref<Button> _button;
    Ref<FeatureLockUi> _lockUi; // may be none
};
