/*
 * Drives the energy counter on screen and a short notice about free energy. At the start the
 * controller subscribes to pause and unlimited events, and after that each unpaused update picks
 * the countdown to show. The banner shares no state with it and reacts to a UI event of its own.
 */
#include "Domains/Currency/Views/CurrencyViewController.h"
#include "Domains/Currency/Views/EnergyCurrencyView.h"
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "engine/scene/Motions.h"

namespace {

// Energy also changes without the player: it recharges, and boosters make it free for a while.
class EnergyViewController : public CurrencyViewController {
    void Start() override {
        CurrencyObserver::AddListener<CurrencyEvent::CurrencyEnergyPauseUpdate>(this, &EnergyViewController::Pause);
        CurrencyObserver::AddListener<CurrencyEvent::CurrencyUnlimited>(this, &EnergyViewController::OnUnlimited);
        // A free period may already be running when this view starts, so its display is restored
        // from the timer. Seconds become minutes here: 90 seconds left are passed as 1.5.
        if (auto timer = _timerService->GetTimerById(CurrencyKeys::UnlimitedTimerKey); timer && IsFree())
            _currencyView->TriggerUnlimited({_currency, true, float(timer->SecondsLeft) / 60, true});
        CurrencyViewController::Start();
    }
    void Update(float seconds) override {
        // This also skips the base class's update, so the countdown keeps its last state during a
        // pause.
        if (_isPaused) return;
        CurrencyViewController::Update(seconds);
        auto timer =
            _timerService->GetTimerById(IsFree() ? CurrencyKeys::UnlimitedTimerKey : CurrencyKeys::EnergyTimerKey);
        // While energy is free, the countdown shows even at the maximum. Otherwise a full store
        // hides it, as does a missing timer.
        if (timer && (IsFree() || !_currencyDataProvider->IsCurrencyAtMaxValue(_currency)))
            _currencyView->ShowTimerUiWithTime(timer->SecondsLeft);
        else _currencyView->HideTimerUi();
    }
    void Pause(bool paused) {
        _isPaused = paused;
        _currencyView->PauseEnergyUpdate(paused);
    }
    void OnUnlimited(const UnlimitedCurrencyData& data) {
        // The event can carry another currency, which must not change this view.
        if (data.CurrencyType == _currency) _currencyView->TriggerUnlimited(data);
    }
    bool IsFree() const { return _currencyDataProvider->IsCurrencyUseUnlimited(_currency); }
    bool CanPlayIncreaseSound(int32_t delta) const override { return delta > 1; } // recharging makes no sound

    Ref<EnergyCurrencyView> _currencyView;
    DESIGN(CurrencyViewController, _currencyView)

    bool _isPaused = false;
    Inject<ITimerService> _timerService;
};
COMPONENT(EnergyViewController)

// A banner that briefly shows that energy is free.
class UnlimitedEnergyBanner : public Component {
    void Created() override { _unlimitedEnergyDisplay->SetActive(false); }
    void Start() override {
        UiEventsObserver::AddListener<UIEvents::UiShowInfiniteEnergy>(this, &UnlimitedEnergyBanner::Show);
    }
    void Show() {
        // The object stays active until the leaving motion ends, so a repeated event neither
        // restarts the banner nor prolongs it.
        if (_unlimitedEnergyDisplay->Active()) return;
        _unlimitedEnergyDisplay->SetActive(true);
        Play(Motion("pop", _unlimitedEnergyDisplay));
        // The delay counts from the start of the pop, not from its end.
        After(RealSeconds(_unlimitedUiDisplayDelay), [this] {
            Play(Motion("bannerLeaves", _unlimitedEnergyDisplay).OnDone([this] {
                _unlimitedEnergyDisplay->SetActive(false);
            }));
        });
    }
    Ref<Object> _unlimitedEnergyDisplay;
    float _unlimitedUiDisplayDelay = 1; // seconds
    DESIGN(Component, _unlimitedEnergyDisplay, _unlimitedUiDisplayDelay)
};
COMPONENT(UnlimitedEnergyBanner)

} // namespace
