#include "Domains/Data/Core/BaseConditionView.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/LeanAnimations.h"

namespace {

// Bumps on the beat, unless a condition on the same object forbids it.
class UiAnimatedBumpView : public Component {
    void Start() override { UiEventsObserver::AddListener<UIEvents::UiBump>(this, &UiAnimatedBumpView::Bump); }
    void Bump() {
        if (IsOnByCondition()) _leanAnimations->Scale();
    }
    bool IsOnByCondition() const {
        auto condition = GetObject().Get<BaseConditionView>();
        return !condition || condition->Evaluate();
    }
    Ref<LeanAnimations> _leanAnimations;
    DESIGN(Component, _leanAnimations)
};

} // namespace

COMPONENT(UiAnimatedBumpView)
