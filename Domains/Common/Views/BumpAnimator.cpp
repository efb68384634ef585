#include "Domains/Data/UI/UIEvents.h"

namespace {

// Gives the beat to everything that bumps from time to time.
class BumpAnimator : public Component {
    void Start() override {
        Play(Tween().Wait(_timeToBump).Call([this] { Bump(); }).Repeat(-1).Real());
    }
    void Bump() { UiEventsObserver::FireEvent(UIEvents::UiBump); }
    float _timeToBump = 3; // seconds
    DESIGN(Component, _timeToBump, &BumpAnimator::Bump)
};

} // namespace

COMPONENT(BumpAnimator)
