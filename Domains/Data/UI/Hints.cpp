#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Store/IStoresOffersManager.h"
#include "Domains/Data/UI/UIEvents.h"

void ShowTextHint(const std::string& text, Vec2 position) {
    UiEventsObserver::FireEvent<UIEvents::UiShowTextHint>(UiHintEventData{text, position});
}

void ShowNotEnough(CurrencyType currency, Vec2 position) {
    bool isCoins = currency == CurrencyType::Coins;
    for (auto* offers : Services::All<IOutOfResourceHandler>())
        if (isCoins ? offers->TryHandleOutOfCoins() : offers->TryHandleOutOfGems()) return;
    ShowTextHint(isCoins ? CurrencyLocalizationKeys::OutOfCoins : CurrencyLocalizationKeys::OutOfGems, position);
}
