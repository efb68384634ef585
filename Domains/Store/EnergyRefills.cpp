#include "Domains/Store/EnergyRefills.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Currency/CurrencyPopups.h"

static constexpr int32_t InitialOfferId = 1;

void EnergyRefills::Start() { Listen(_purchases->Granting, &EnergyRefills::Climb); }

// On the board, a lesson shows this refill. It is free in the studio, too, even if the game began there and has no
// lessons yet.
bool EnergyRefills::IsFree() const {
    return Offers().FreeRefill && _ftueDataProvider->FinishedTutorial() &&
           !_ftueDataProvider->IsCompletedKey(FreeRefillLesson) &&
           !_currencyDataProvider->CanUseCurrency(CurrencyType::Energy, 1);
}

bool EnergyRefills::IsPaidByVideos() const {
    return Offers().RvRefill && _ftueDataProvider->IsCompletedKey(FreeRefillLesson);
}

const InAppsOfferSetting* EnergyRefills::ForMoney() const {
    auto& ladder = _store->Saved().IapSaveData;
    auto& offers = _store->Config().InAppOffersConfiguration;
    int days = TimeUtils::GetTotalDaysBetweenTimestampAndNow(ladder.RefillTimestamp);
    auto* current = days < _store->Config().InAppOffersExpiryDays ? offers.ById(ladder.CurrentIapOfferId) : nullptr;
    return current ? current : offers.ById(InitialOfferId);
}

// Late payments count, too.
void EnergyRefills::Climb(const Purchase& purchase) {
    auto& offers = _store->Config().InAppOffersConfiguration;
    auto* bought = FindBy(offers.InAppsOfferSettings, &InAppsOfferSetting::OfferName, purchase.ProductId);
    if (!bought) return;
    auto& ladder = _store->Saved().IapSaveData;
    ladder.CurrentIapOfferId = offers.ById(bought->OfferId + 1) ? bought->OfferId + 1 : InitialOfferId;
    ladder.RefillTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
    Report("iap");
}

bool EnergyRefills::TryRefill(const EnergyRefillOfferSetting& offer, Vec2 from) {
    bool isForGems = offer.Price > 0;
    if (isForGems &&
        !_cashier->TryPay(CurrencyType::Gems, uint32_t(offer.Price), "ooe_" + offer.OfferName, "refill_energy"))
        return false;
    if (Offers().FreeRefill == offer) _ftueDataProvider->CompleteByKey(FreeRefillLesson);
    _saver->ChangeUnplayed(
        [&] { _rewards->CollectCurrencyReward(CurrencyType::Energy, offer.EnergyReward, from, "ooe"); });
    Report(Offers().RvRefill == offer ? "rv" : "gems");
    return true;
}

void EnergyRefills::Report(const char* source) const {
    LogGameEvent("energy_refill", {{"episode_number", _episode->CurrentEpisodeId()}, {"source", source}});
}
