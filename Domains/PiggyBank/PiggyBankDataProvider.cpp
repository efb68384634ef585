#include "Domains/PiggyBank/PiggyBankDataProvider.h"
#include "Domains/Data/Currency/CurrencyKeys.h"

void PiggyBankTiers::SetTiers(std::vector<PiggyBankSetting> settings) {
    _tiers = std::move(settings);
    std::ranges::sort(_tiers, {}, &PiggyBankSetting::StarCap);
}

size_t PiggyBankTiers::TierOf(uint32_t stars) const {
    size_t tier = 0;
    while (tier + 1 < _tiers.size() && int64_t(_tiers[tier + 1].StarCap) <= int64_t(stars)) ++tier;
    return tier;
}

int32_t PiggyBankTiers::CoinsFor(uint32_t stars, size_t tier) const {
    if (tier >= _tiers.size()) return 0;
    auto thousandths = int64_t(std::lround(_tiers[tier].Multiplier * 1000)); // a float can't hold exactly 1.1
    return int32_t((int64_t(stars) * thousandths + 999) / 1000);
}

// ---- the player's bank

void PiggyBankDataProvider::SetAvailable(bool available) {
    _available = available;
    PiggyBankObserver::FireEvent<PiggyBankEvent::PiggyBankAvailable>(Available());
}

void PiggyBankDataProvider::ResetPiggy() {
    _record->LastPiggyXp = 0;
    _record->DidShowAnnouncement = false;
    SetAvailable(false);
}

int32_t PiggyBankDataProvider::Smash(bool withAllStars) {
    uint32_t stars = StarsPaid(withAllStars);
    int32_t coins = CoinsInside(withAllStars);
    if (!HasTiers() || coins < 1) return 0;
    if (stars >= Cap()) PiggyBankObserver::FireEvent<PiggyBankEvent::PiggySmash>(1);
    _userBalanceService->UpdateCurrency(CurrencyType::Xp, -int32_t(stars), false, CurrencyKeys::AnalyticsActionKey,
                                        "piggy_claim");
    _userBalanceService->UpdateCurrency(CurrencyType::Coins, coins, true, CurrencyKeys::AnalyticsSoftCurrencySourceKey,
                                        "piggy");
    SetLastXp(0);
    return coins;
}
