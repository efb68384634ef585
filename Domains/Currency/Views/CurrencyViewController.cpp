/*
 * Keeps a displayed number that follows the balance and publishes it for the views. Balance events
 * only record rewards to hold back, play a sound and request the bump. Update does the counting:
 * it takes the balance, subtracts the rewards still on their way, and moves the number towards the
 * result.
 */
#include "Domains/Currency/Views/CurrencyViewController.h"
#include "Domains/Data/Currency/CurrencyUtils.h"
#include "Domains/Data/Sound/SfxManager.h"

static UIEvents UiAnimateEvent(CurrencyType currency) {
    switch (currency) {
    case CurrencyType::Coins: return UIEvents::UiAnimateCoins;
    case CurrencyType::Gems: return UIEvents::UiAnimateGems;
    case CurrencyType::Energy: return UIEvents::UiAnimateEnergy;
    case CurrencyType::Xp: return UIEvents::UiAnimateXp;
    }
    return {};
}

void CurrencyViewController::Start() {
    CurrencyObserver::AddListener<CurrencyEvent::CurrencyUpdate>(
        this, [this](const CurrencyUpdateData& data) { OnCurrencyUpdate(data); });
    UiEventsObserver::AddListener<UIEvents::UiCollectionUpdate>(this, &CurrencyViewController::ExpectFlight);
    _to = _currencyDataProvider->GetCurrencyAmount(_currency);
    Show(double(_to));
}

void CurrencyViewController::OnCurrencyUpdate(const CurrencyUpdateData& data) {
    if (data.CurrencyType != _currency) return;
    // The balance already includes this amount; the entry keeps it out of the shown number until
    // its time is over.
    if (data.Delta > 0 && data.UseVisualDelay) _arrivals.push_back({data.Delta, _visualUpdateTime});
    if (data.Delta < 0) SfxManager::PlayClip(_loseClip, _musicVolume);
    else if (CanPlayIncreaseSound(data.Delta)) SfxManager::PlayClip(_collectingClip, _musicVolume);
    UiEventsObserver::FireEvent(UiAnimateEvent(_currency));
}

// The flight may start after the payment: for orders, it starts when the client has the things.
void CurrencyViewController::ExpectFlight(const CurrencyUiCollectionData& data) {
    if (CurrencyUtils::ToCurrencyType(data.CollectionType) != _currency) return;
    auto waiting = std::ranges::find(_arrivals, false, &Arrival::Flies);
    // Flights are matched to rewards in order of payment. The time starts again, and the flag
    // keeps a second flight from taking the same entry.
    if (waiting != _arrivals.end()) *waiting = {waiting->Amount, _visualUpdateTime, true};
}

void CurrencyViewController::Update(float seconds) {
    int64_t to = _currencyDataProvider->GetCurrencyAmount(_currency);
    for (auto& arrival : _arrivals) arrival.Seconds -= seconds;
    std::erase_if(_arrivals, [](auto& arrival) { return arrival.Seconds <= 0; });
    for (auto& arrival : _arrivals) to -= arrival.Amount;
    // Spending can use rewards that are still on their way: a balance of 150 with 50 arriving,
    // less 120, would show -20.
    to = std::max<int64_t>(to, 0);
    // A new target restarts the count from the number now shown, so it doesn't jump.
    if (std::exchange(_to, to) != to) _from = _shown, _counted = 0;
    if (_shown == double(_to)) return;
    _counted += seconds;
    // std::lerp returns the target exactly at 1, so the comparison above ends the count.
    Show(std::lerp(_from, double(_to), std::min(double(_counted / _graphicUpdateSpeed), 1.0)));
}

void CurrencyViewController::Show(double amount) {
    _shown = amount;
    CurrencyObserver::FireEvent<CurrencyEvent::CurrencyVisualUpdate>(_currency, int64_t(amount));
}
COMPONENT(CurrencyViewController)
