/*
 * While enabled, passes each UiBump event on to its LeanAnimations as a call of Scale.
 */
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/LeanAnimations.h"

namespace {

// Bumps on the beat while it is shown.
class SimpleUiBumper : public Component {
    void Enabled() override { UiEventsObserver::AddListener<UIEvents::UiBump>(this, &SimpleUiBumper::Bump); }
    // Ends what Enabled began, so that a disabled object no longer bumps.
    void Disabled() override { UiEventsObserver::RemoveListener(UIEvents::UiBump, this, &SimpleUiBumper::Bump); }
    void Bump() { _leanScale->Scale(); }
    Ref<LeanAnimations> _leanScale;
    DESIGN(Component, _leanScale)
};

} // namespace

COMPONENT(SimpleUiBumper)
