/*
 * Shows balances and the energy time as text in two separate components. The balance text starts
 * at the current amount and counts to the new one when an update for its currency comes in. The
 * clock listens to nothing: it asks the timer service and the currency provider on each update and
 * rewrites its label only when the shown second changes.
 */
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Currency/IBalanceUpdates.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "engine/core/Format.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// How much the player has of one currency: "12,450", or "86/100" of one that comes back by itself.
class BalanceText : public Component {
    void Start() override {
        _shown = float(_currencies->GetCurrencyAmount(_currency));
        Show(_shown);
        Listen(_updates->OnCurrencyUpdated, [this](CurrencyType currency, int32_t) {
            if (currency == _currency) Count(float(_currencies->GetCurrencyAmount(_currency)));
        });
    }
    void Count(float to) {
        // The old count stops first, or both would write the label. The new one starts from the
        // number shown at that moment.
        _counting.Stop();
        auto count = Animate(_shown, to, _seconds, [this](float amount) { Show(amount); });
        _counting = Play(std::move(count).Ease(Ease::OutSine));
    }
    void Show(float amount) {
        _shown = amount;
        int64_t whole = std::lround(amount);
        std::string text = std::to_string(whole);
        // Works from the end so that earlier positions stay valid: 1234567 becomes 1234,567 and
        // then 1,234,567.
        for (size_t at = text.size(); at > 3; at -= 3) text.insert(at - 3, ",");
        if (_currencies->GetCurrencyChargeSeconds(_currency) > 0)
            text += "/" + std::to_string(_currencies->GetCurrencyMaxValue(_currency));
        if (text != _label->Text()) _label->SetText(text);
    }

    CurrencyType _currency = CurrencyType::Coins;
    float _seconds = 0.5f;
    Ref<Label> _label;
    DESIGN(Component, _currency, _seconds, _label)

    float _shown = 0;
    Running _counting;
    Inject<ICurrencyDataProvider> _currencies;
    Inject<IBalanceUpdates> _updates;
};
COMPONENT(BalanceText)

// When the next energy comes, while some is missing, or how long it is free.
class RefillClock : public Component {
    void Update(float) override {
        bool free = _currencies->IsCurrencyUseUnlimited(CurrencyType::Energy);
        auto timer = _timers->GetTimerById(free ? CurrencyKeys::UnlimitedTimerKey : CurrencyKeys::EnergyTimerKey);
        // At the maximum no charge is due, so the refill time is hidden even if its timer runs.
        bool runs = timer && timer->IsRunning() && (free || !_currencies->IsCurrencyAtMaxValue(CurrencyType::Energy));
        _shown->SetActive(runs);
        int seconds = runs ? int(std::ceil(timer->SecondsLeft)) : -1;
        // The exchange stands first so that -1 is stored while the clock is hidden and the text is
        // written afresh when it returns. Rounding up makes 59.2 seconds read 1:00.
        if (std::exchange(_seconds, seconds) == seconds || !runs) return;
        int amount = int(_currencies->GetCurrencyAmountPerCharge(CurrencyType::Energy));
        std::string what = free ? "Free for" : Format("+%d in", amount);
        _time->SetText(Format("%s %d:%02d", what.c_str(), seconds / 60, seconds % 60));
    }
    Ref<Object> _shown;
    Ref<Label> _time;
    DESIGN(Component, _shown, _time)

    int _seconds = -1;
    Inject<ICurrencyDataProvider> _currencies;
    Inject<ITimerService> _timers;
};
COMPONENT(RefillClock)

} // namespace
