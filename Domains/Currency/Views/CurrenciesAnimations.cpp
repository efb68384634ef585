#include "Domains/Data/Currency/ICurrencyAnimation.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Widgets/LeanAnimations.h"
#include "engine/core/Format.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Particles.h"

namespace {

// A place where collected things arrive. It jumps for each thing, plays a rising scale, and shines after the last one.
class CurrenciesAnimations : public Component, public ICurrencyAnimation {
public:
    Vec2 Position() const override { return GetObject().WorldPosition(); }

    void Arrive() override {
        _animatedCurrency->Scale();
        if (_arrivals.empty()) return;
        _note = std::min(_note + 1, _notes);
        SfxManager::PlayClip(Format("%s_%02d", _arrivals.c_str(), _note));
        _silence.Stop();
        _silence = After(GameSeconds(0.5f), [this] { _note = 0; });
    }

    void Animate() override {
        _animatedCurrency->Scale();
        if (_particleSystem) {
            SfxManager::PlayClip(_sparks);
            _particleSystem->Emit();
        }
        if (!_outline) return;
        _outline->SetActive(true);
        Play(Motion("outlineFlashes", _outline).OnDone([this] { _outline->SetActive(false); }));
    }

private:
    Ref<LeanAnimations> _animatedCurrency;
    Ref<Particles> _particleSystem; // may be missing, as may the outline
    Ref<Object> _outline;
    std::string _sparks, _arrivals; // sounds; the arrivals have a number for each note
    int _notes = 8;
    DESIGN(Component, _animatedCurrency, _particleSystem, _outline, _sparks, _arrivals, _notes)

    int _note = 0;
    Running _silence;
};
COMPONENT(CurrenciesAnimations)

} // namespace
