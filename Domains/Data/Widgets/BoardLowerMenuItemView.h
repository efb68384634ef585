#pragma once
#include "Domains/Data/Widgets/FeatureLockUi.h"

// A button of the board's footer. Features derive their own. Without one, a tap says that the feature is coming soon.
class BoardLowerMenuItemView : public Component {
public:
    void Created() override;
    bool TryClickLockedFeature(); // false if the feature is locked; then the lock bounces
    DESIGN(Component, _button, _lockUi)

protected:
    virtual void OnClick();
    Ref<Button> _button;
    Ref<FeatureLockUi> _lockUi; // may be null
};
