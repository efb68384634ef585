#include "Domains/Store/StoreDataProvider.h"
#include "Domains/Data/Common/WeightedItem.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Core/StoredWaits.h"

static constexpr const char* Utc12TimeKey = "utc12Time";

void StoreDataProvider::Start() {
    StoreObserver::AddListener<StoreEvent::StoreCapsReset>(this, &StoreDataProvider::ResetCaps);
}

void StoreDataProvider::TakeConfiguration(StoreConfiguration configuration, const IRemoteConfiguration*) {
    _config = std::move(configuration);
    MapProducts();
}

// ---- products

void StoreDataProvider::AddProduct(SimpleProduct product) { // the first product with an id stays
    if (product.UsdCost > Decimal()) _products.try_emplace(product.ProductId, std::move(product));
}

void StoreDataProvider::MapProducts() {
    _products.clear();
    auto add = [this](auto& settings, const RewardSource& source = SimpleProduct::InStore) {
        for (auto& setting : settings) {
            auto product = setting.Product();
            product.Source = source;
            AddProduct(std::move(product));
        }
    };
    add(_config.RemoveAdsOffers.OfferSettings);
    add(_config.CurrencyPacksConfiguration.CoinsOfferSettings);
    add(_config.CurrencyPacksConfiguration.GemsOfferSettings);
    add(_config.InAppOffersConfiguration.InAppsOfferSettings, "ooe");
    add(_config.LimitedTimeOffersConfiguration.LimitedTimeOfferSettings, "limited_offer");
    add(_config.GoodyBagsConfiguration.GoodyBagOfferPricingSettings);
    add(_config.StoreBundlesConfiguration.BundleSettings, {SimpleProduct::InStore, "purchase_bundle"});
    MapDiscounted();
    add(_config.PersonalOffersConfiguration.PersonalOfferOptions, "po"); // last: coupons don't apply to these two
    add(_config.PapConfigurations.PapOptions, "pap");
}

// The platform's shop has only one discounted price for each product, so all coupons must give the same discount. It
// also sells at this price while all coupons are switched off, because a player's coupon may still be running.
void StoreDataProvider::MapDiscounted() {
    auto& coupons = _config.RvDiscountOffers.OfferSettings;
    if (coupons.empty() || coupons.front().Discount <= Decimal()) return;
    auto part = Decimal(1) - coupons.front().Discount;
    for (auto& [id, product] : std::map(_products))
        AddProduct(SimpleProduct::Named(id + std::string(DiscountEnding), part * product.UsdCost));
}

const SimpleProduct* StoreDataProvider::GetPurchasableProduct(const std::string& productId) const {
    auto found = _products.find(productId);
    return found == _products.end() ? nullptr : &found->second;
}

// ---- the saved state and the daily change

static void LimitEnds(auto& offers, const auto& configs) {
    int32_t longest = 0; // days
    for (auto& config : configs) longest = std::max(longest, config.ExpirationCycleDays);
    for (auto& offer : offers) StoredWaits::LimitToSeconds(offer.EndTimestamp, longest * TimeUtils::SecondsInADay);
}

// The store's next noon, new things on its shelves, the next video for one of them, and the ends of all offers.
static void LimitWaits(StoreSaveData& saved, const StoreConfiguration& config) {
    StoredWaits::LimitToNoon(saved.TargetTime);
    StoredWaits::LimitToNoon(saved.DailyDeals.ExpireTime);
    auto limitVideo = [](ItemStoreData& shelf, const DealsConfigurationData& deals) {
        double pause = deals.RvProbabilities.empty() ? 0 : double(deals.RvProbabilities.front().Days);
        StoredWaits::LimitTo(TimeUtils::AddDaysToUtcTimestamp(TimeUtils::GetNextUtc12AtNoonTimestamp(), pause),
                             shelf.ShowDate);
    };
    limitVideo(saved.DailyDeals, config.DailyDealsConfigurationData);
    limitVideo(saved.SampleStore, config.SampleStoreConfigurationData);
    int32_t longest = 72; // hours
    for (auto& row : config.LimitedTimeOffersConfiguration.LimitedTimeProbabilities)
        longest = std::max(longest, int32_t(row.Hours));
    for (auto& special : saved.DailySpecialItems)
        StoredWaits::LimitToSeconds(special.EndTime, longest * TimeUtils::SecondsInAnHour);
    LimitEnds(saved.PersonalOffersHistory.ActivePersonalOffers,
              config.PersonalOffersConfiguration.PersonalOffersSettings);
    LimitEnds(saved.PapHistory.ActivePapOffers, config.PapConfigurations.PapSettings);
}

// The past: when something was last counted, shown or started.
static void LimitPast(StoreSaveData& saved) {
    int64_t now = TimeUtils::GetCurrentUtcTimestampMillis();
    auto& ads = saved.MediationSaveData;
    for (auto* moment : {&ads.LastCappedNoAdsOfferTimestamp, &ads.LastInterstitialShownTimestamp,
                         &ads.LastCappedRvFreeGemsOfferTimestamp, &saved.IapSaveData.RefillTimestamp})
        StoredWaits::LimitTo(now, *moment);
    for (auto& place : ads.RvCapSaveData) StoredWaits::LimitTo(now, place.LastShownTimestamp);
    for (auto& offer : saved.PersonalOffersHistory.ActivePersonalOffers)
        StoredWaits::LimitTo(now, offer.LastTriggerTimestamp);
    for (auto& offer : saved.PapHistory.ActivePapOffers) StoredWaits::LimitTo(now, offer.LastTriggerTimestamp);
    if (auto& coupon = saved.StoreRvDiscountHistory.PossibleOffer) {
        StoredWaits::LimitTo(now, coupon->LastOfferPopupShownTime);
        StoredWaits::LimitTo(now, coupon->OfferActivationTime);
    }
}

void StoreDataProvider::LoadSavedData(StoreSaveData& record) {
    _record = &record;
    LimitWaits(record, _config);
    LimitPast(record);
    if (record.TargetTime <= TimeUtils::UtcNow()) TurnOver();
    else ArmTurnover();
    ChooseRvDiscountOffer();
    if (!record.StorePurchaseHistory.InvalidateHistoryUsdPrices(_products))
        LogInfo("Some purchases have no dollar price", "StoreDataProvider");
}

void StoreDataProvider::TurnOver() {
    std::vector<WeightedItem<uint32_t>> counts;
    for (auto& row : _config.LimitedTimeOffersConfiguration.LimitedTimeCountProbabilities)
        counts.push_back({row.Count, row.Weight});
    _record->DailySpecialItemCount = GetRandomWeightedItem(counts);
    ResetCaps();
    _record->TargetTime = TimeUtils::GetNextUtc12AtNoonDate();
    ArmTurnover();
    TurnedOver();
}

void StoreDataProvider::ArmTurnover() {
    _timers->CancelTimer(Utc12TimeKey);
    auto seconds = TimeUtils::GetSecondsBetweenDateAndNow(_record->TargetTime);
    _turnover = _timers->CreateDateTimer(Utc12TimeKey, float(seconds));
    Listen(_turnover->OnComplete, &StoreDataProvider::TurnOver);
}

// ---- the coupon

// When the game starts, a coupon that has expired can be earned again. The next one replaces a coupon that was used or
// that isn't offered any more. While the sheet has no coupons at all, players forget which ones they have used.
void StoreDataProvider::ChooseRvDiscountOffer() {
    auto& history = _record->StoreRvDiscountHistory;
    auto& offers = _config.RvDiscountOffers.OfferSettings;
    if (offers.empty()) {
        LogInfo("No RV Discount Offers found in config", "StoreDataProvider");
        history.ClearHistory();
    }
    for (auto& offer : offers) history.InvalidateActiveOffer(offer, TimeUtils::GetCurrentUtcTimestampMillis());
    if (!PossibleRvDiscountOffer()) history.PossibleOffer.reset();
    for (auto& offer : offers) history.TryAddPossibleOffer(offer);
}

// Designers can switch off a coupon at any time, but players keep the one that they have earned.
const RvDiscountOfferSetting* StoreDataProvider::PossibleRvDiscountOffer() const {
    auto& possible = _record->StoreRvDiscountHistory.PossibleOffer;
    if (!possible) return nullptr;
    auto* offer =
        FindBy(_config.RvDiscountOffers.OfferSettings, &RvDiscountOfferSetting::OfferName, possible->OfferName);
    return offer && (offer->Active || possible->IsOfferActive()) ? offer : nullptr;
}

const RvDiscountOfferSetting* StoreDataProvider::ActiveRvDiscountOffer() const {
    return _record->StoreRvDiscountHistory.GetActiveOfferName() ? PossibleRvDiscountOffer() : nullptr;
}

bool StoreDataProvider::ActivateRvDiscountOffer(const RvDiscountOfferSetting& offer) {
    return _record->StoreRvDiscountHistory.ActivateWithOffer(offer);
}
void StoreDataProvider::ConsumeRvDiscountOffer(const RvDiscountOfferSetting& offer) {
    _record->StoreRvDiscountHistory.ConsumeOffer(offer);
}
void StoreDataProvider::ExpireRvDiscountOffer(const RvDiscountOfferSetting& offer) {
    _record->StoreRvDiscountHistory.ResetOffer(offer);
}
void StoreDataProvider::MarkSpecialOfferSeen() {
    if (auto& possible = _record->StoreRvDiscountHistory.PossibleOffer)
        possible->LastOfferPopupShownTime = TimeUtils::GetCurrentUtcTimestampMillis();
}
