/*
 * Turns UI events into flights of pooled sprites towards a target. Each handler fills in a flight
 * and starts the same coroutine, which bursts the sprites out around the start, waits, launches
 * them along arcs, waits again, reports completion and lets the target play its animation. The
 * waits are fixed times, not signals from the sprites. A currency flight takes 0.5 + 0.75 = 1.25
 * seconds, which equals the default arrival time in CurrencyViewController, so change them
 * together.
 */
#include "Domains/Data/Assets/SimpleSpriteAsset.h"
#include "Domains/Data/Currency/ICurrencyAnimation.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Location/ViewServices.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/core/Random.h"
#include "engine/scene/Moves.h"
#include "engine/scene/Widgets/Image.h"

namespace {

// Lets collected things fly to their places: currencies to their bars, gifts to the gifts button. Features start a
// flight with an event, as the README explains.
class CurrencyCollectingEffect : public Component {
    static constexpr float WaitForSecondsMidSequence = 0.5f, WaitForSecondsEndSequence = 0.75f;
    struct Flight {
        Ref<ICurrencyAnimation> Target;
        const Sprite* Picture = nullptr;
        std::string Look;
        float Scale = 1;
        int32_t Count = 1;
        std::function<void()> OnComplete;
        float MidWait = WaitForSecondsMidSequence, EndWait = WaitForSecondsEndSequence;
        float Turn = 0; // seconds
    };

    void Start() override {
        _particles.emplace("particles/flying", 10, &GetObject());
        UiEventsObserver::AddListener<UIEvents::UiCollectionUpdate>(this, &CurrencyCollectingEffect::AnimateCollection);
        UiEventsObserver::AddListener<UIEvents::UiGiftUpdate>(this, &CurrencyCollectingEffect::CollectGifts);
        UiEventsObserver::AddListener<UIEvents::UiGiftSpriteUpdate>(this,
                                                                    &CurrencyCollectingEffect::CollectSpriteGifts);
        UiEventsObserver::AddListener<UIEvents::UiTaskSpriteUpdate>(this, &CurrencyCollectingEffect::CollectTaskSprite);
    }

    void AnimateCollection(const CurrencyUiCollectionData& data) {
        auto bar = std::ranges::find(_bars, data.CollectionType, &Bar::Collection);
        if (bar == _bars.end()) return;
        int32_t count = LookOf("currency").GetParticlesAmount(data.Amount, data.CollectionType);
        AnimateUiA2B(data.Position, {bar->Target, bar->Picture, "currency", 0.5f, count, {}}).Forget();
    }

    void CollectGifts(const UiGiftItemUpdateData& data) {
        auto* icon = data.Data ? ItemPicture(data.Data->ID) : nullptr;
        // The limit only cuts the number of pictures. Without a picture none fly, but OnComplete
        // is still called.
        Flight flight{GiftsTarget(), icon, "gift", 1.5f, std::min(data.Amount, _mostGifts), data.OnComplete};
        flight.Turn = NextTurn();
        AnimateUiA2B(data.Position, std::move(flight)).Forget();
    }
    // Things that were won together start one after the other.
    float NextTurn() {
        constexpr float Together = 0.1f, Apart = 0.07f; // seconds
        // Each call renews the 0.1 second window, so a long row of gifts stays one group. Three
        // gifts at once get 0, 0.07 and 0.14 seconds; after a longer gap the count starts again at
        // 0.
        if (!_together.Active()) _turns = 0;
        _together = After(GameSeconds(Together), [] {});
        return Apart * float(_turns++);
    }
    void CollectSpriteGifts(const UiGiftSpriteUpdateData& data) {
        AnimateUiA2B(data.Position, {GiftsTarget(), FindPicture(data.Sprite), "gift", 1.5f, 1, data.OnComplete})
            .Forget();
    }
    void CollectTaskSprite(const UiTaskSpriteUpdateData& data) {
        auto* mark = FindPicture(data.SpriteRef);
        Flight flight{data.CurrencyAnimation, mark, "checkmark", 0.4f, 1, data.OnComplete};
        flight.MidWait = 0.2f, flight.EndWait = 0.55f; // the client can be served as soon as the mark has landed
        AnimateUiA2B(data.StartPosition, std::move(flight)).Forget();
    }

    // Where players find their gifts in this scene. A popup above the scene may have its own place for them.
    Ref<ICurrencyAnimation> GiftsTarget() const {
        // An avatar that is visible comes before the other places, and gift views come before the
        // lobby play button. Those later views are not tested for being visible.
        for (auto& view : _views->GetAll(UiTagType::Avatar))
            if (view->Container()->ActiveInTree()) return view->GetContainerComponent<ICurrencyAnimation>();
        for (auto tag : {UiTagType::Gift, UiTagType::LobbyPlayButton})
            for (auto& view : _views->GetAll(tag))
                if (auto target = view->GetContainerComponent<ICurrencyAnimation>()) return target;
        return {};
    }

    const CurrenciesVisualConfiguration& LookOf(const std::string& key) const {
        // An unknown key gets the first look, so the list must have at least one entry.
        auto found = std::ranges::find(_visualConfigurations, key, &CurrenciesVisualConfiguration::Key);
        return found == _visualConfigurations.end() ? _visualConfigurations.front() : *found;
    }

    // OnComplete runs even if nothing can be shown.
    Task<> AnimateUiA2B(Vec2 from, Flight flight) {
        // This reference is used again after a wait, so the list of looks must not change during a
        // flight. The flight itself is a copy owned by the coroutine.
        auto& look = LookOf(flight.Look);
        std::vector<Ref<Object>> things;
        for (int i = 0; i < flight.Count && flight.Picture && flight.Target; ++i)
            things.push_back(Burst(GetObject().ToLocal(from), flight, look));
        // The sprites need this time to appear and spread out before they leave.
        if (!things.empty()) co_await GameSeconds(flight.MidWait);
        // With a turn of 0.07 and 0.04 between sprites, the third one leaves after 0.15 seconds.
        for (size_t i = 0; i < things.size(); ++i)
            Launch(things[i], flight.Turn + float(i) * _apart, flight.Target, look);
        if (!things.empty()) co_await GameSeconds(flight.Turn + flight.EndWait);
        if (flight.OnComplete) flight.OnComplete();
        if (flight.Target) flight.Target->Animate();
    }

    Ref<Object> Burst(Vec2 from, const Flight& flight, const CurrenciesVisualConfiguration& look) {
        auto particle = _particles->Get();
        particle->Setup(flight.Picture);
        Ref<Object> thing = &particle->GetObject();
        thing->SetPosition(from);
        thing->SetScale(0);
        auto& appears = look.AnimationPhases.at(0);
        Vec2 to = from + Aside(look.ParticlesGenerationSpreadFactor);
        thing->Play(MoveTo(thing, to, WaitForSecondsMidSequence).Ease(Ease::OutQuad)); // keeps moving a little
        thing->Play(Scale(thing, appears, flight.Scale));
        return thing;
    }

    // Each thing flies in a slightly different arc.
    void Launch(Ref<Object> thing, float after, Ref<ICurrencyAnimation> target,
                const CurrenciesVisualConfiguration& look) {
        // No tween will run to give the sprite back to the pool, so it must go back here.
        if (!target) return Return(thing);
        auto& phases = look.AnimationPhases;
        // Phases are chosen by index: 0 makes the sprite appear, 2 times the path, and 1, 3 and 4
        // change the scale on the way. Each look therefore needs five of them.
        auto& flies = phases.at(2);
        Vec2 from = thing->Position(), to = GetObject().ToLocal(target->Position()), way = to - from;
        // Points at right angles to the way, with a sign that keeps its Y from being negative, so
        // arcs bend to the same side in both directions: a way of (300, 400) gives (-0.8, 0.6),
        // and (-300, 400) gives (0.8, 0.6). The minimum of 1 prevents a division by zero when
        // start and target coincide.
        Vec2 up = Vec2{-way.Y, way.X} * ((way.X < 0 ? -1 : 1) / std::max(Length(way), 1.f));
        float spread = look.ParticlesPathSpreadFactor;
        Vec2 top = (from + to) * 0.5f + up * _arc + Vec2{_random.Range(-spread, spread), 0};
        // This factor multiplies the present scale, so 1.5 with a factor of 1.2 becomes 1.8. In
        // phases 3 and 4 the factor is the final scale itself.
        thing->Play(Tween().Wait(after).Then(Scale(thing, phases.at(1), thing->Scale().X * phases.at(1).ScaleFactor)));
        thing->Play(MoveAlong(thing, {from, top, to}, flies.EaseConfig.Duration)
                        .Ease(flies.EaseConfig.Ease)
                        .Delay(after + Wait(flies))
                        .OnDone([target] {
                            if (target) target->Arrive();
                        }));
        // The sprite goes back to the pool when this chain ends, whatever the path is doing, so
        // phases 3 and 4 together need to last as long as the flight in phase 2.
        thing->Play(Tween()
                        .Wait(after)
                        .Then(Scale(thing, phases.at(3), phases.at(3).ScaleFactor))
                        .Then(Scale(thing, phases.at(4), phases.at(4).ScaleFactor))
                        .OnDone([this, thing] { Return(thing); }));
    }
    void Return(Ref<Object> thing) { _particles->Return(thing->Get<SimpleSpriteAsset>()); }

    Tween Scale(Ref<Object> thing, const AnimationPhaseConfig& phase, float to) {
        return ScaleTo(thing, to, phase.EaseConfig.Duration).Ease(phase.EaseConfig.Ease).Delay(Wait(phase));
    }
    // Drawn anew at each call, so sprites in the same phase need not move in step.
    float Wait(const AnimationPhaseConfig& phase) { return _random.Range(phase.DelayMin, phase.DelayMax); }
    Vec2 Aside(float radius) {
        float turn = _random.Range(0, 6.2832f);
        // The root spreads the points evenly over the disc; without it they would crowd the
        // centre. A draw of 0.25 gives half the radius.
        return Vec2{std::cos(turn), std::sin(turn)} * (radius * std::sqrt(_random.Range(0, 1)));
    }

    // Pairs a collection with the picture that flies for it and the place where it lands.
    struct Bar {
        ItemCollectionType Collection{};
        const Sprite* Picture = nullptr;
        Ref<ICurrencyAnimation> Target;
        FIELDS(Collection, Picture, Target)
    };
    std::vector<Bar> _bars;
    std::vector<CurrenciesVisualConfiguration> _visualConfigurations; // the first one is the default
    int32_t _mostGifts = 5;                                           // more things than this never fly at once
    float _apart = 0.04f;                                             // seconds from start to start
    float _arc = 160;                                                 // height of the arc
    DESIGN(Component, _bars, _visualConfigurations, _mostGifts, _apart, _arc)

    Running _together;
    int _turns = 0;
    std::optional<ObjectPool<SimpleSpriteAsset>> _particles;
    Random _random;
    Inject<IViewTagService> _views;
};
COMPONENT(CurrencyCollectingEffect)

} // namespace
