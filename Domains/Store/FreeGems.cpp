#include "Domains/Store/FreeGems.h"
#include "Domains/Data/Core/StringUtils.h"

int64_t FreeGems::CountOfToday() const {
    auto& ads = _store->Saved().MediationSaveData;
    return TimeUtils::IsToday(ads.LastCappedRvFreeGemsOfferTimestamp) ? ads.DailyRvFreeGemsCappedCount : 0;
}

const RVCurrencyOfferSetting* FreeGems::InPlaceOf(const CurrencyOfferSetting& pack) const {
    auto name = StringUtils::ToLower(pack.OfferName);
    for (auto& offer : _store->Config().CurrencyPacksConfiguration.RvOfferSettings)
        if (offer.GemsReward > 0 && StringUtils::ToLower(offer.OfferOverride) == name)
            return !offer.DailyCap || CountOfToday() < *offer.DailyCap ? &offer : nullptr;
    return nullptr;
}

void FreeGems::Grant(const RVCurrencyOfferSetting& offer, Vec2 from) {
    auto& ads = _store->Saved().MediationSaveData;
    ads.DailyRvFreeGemsCappedCount = CountOfToday() + 1;
    ads.LastCappedRvFreeGemsOfferTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
    StoreObserver::FireEvent<StoreEvent::StoreCapsReset>();
    _rewards->CollectCurrencyReward(CurrencyType::Gems, int32_t(offer.GemsReward), from, SimpleProduct::InStore);
}
