/*
 * Connects a header label to two kinds of events: visual updates from the controller set its
 * number, and a UI event for its currency bumps it. Energy has no bump event here.
 */
#include "Domains/Currency/Views/CurrencyView.h"
#include "Domains/Data/Core/CommonUtils.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/UI/UIEvents.h"

void CurrencyView::Created() {
    CurrencyObserver::AddListener<CurrencyEvent::CurrencyVisualUpdate>(this, [this](CurrencyType currency, int64_t n) {
        if (currency == _currency) ShowCurrencyValue(n);
    });
    auto bump = [this] { Bump(); };
    switch (_currency) {
    case CurrencyType::Coins: return UiEventsObserver::AddListener<UIEvents::UiAnimateCoins>(this, bump);
    case CurrencyType::Gems: return UiEventsObserver::AddListener<UIEvents::UiAnimateGems>(this, bump);
    case CurrencyType::Xp: return UiEventsObserver::AddListener<UIEvents::UiAnimateXp>(this, bump);
    case CurrencyType::Energy: return; // energy changes too often to bump each time
    }
}

void CurrencyView::ShowCurrencyValue(int64_t amount) {
    auto text = CommonUtils::FormatValues(amount, 4);
    // The controller sends a value for each step of a count, and several can give the same text,
    // so the label is touched only on a change.
    if (text != _currencyText->Text()) _currencyText->SetText(text);
}
COMPONENT(CurrencyView)
