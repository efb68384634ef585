#include "Domains/Store/StoreCoupon.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Player/PlayerHistory.h"
#include "Domains/Data/Store/StoreDiscountOfferPopupData.h"

static void Log(const char* event, const RvDiscountOfferSetting& offer) {
    LogGameEvent(event, {{"rv_discount_coupon", offer.DiscountPercentage()}});
}

void StoreCoupon::Start() {
    StoreObserver::AddListener<StoreEvent::RvDiscountOfferConsumed>(
        this, [this](const RvDiscountOfferSetting& offer) { TellEnd("discount_coupon_successful_IAP", offer); });
}

// ---- whether a coupon can be earned

const RvDiscountOfferSetting* StoreCoupon::Offer() const {
    static constexpr int32_t MinRetentionFallbackEpisode = 8; // nobody gets further on the first day
    if (auto* running = _store->ActiveRvDiscountOffer()) return running;
    auto* offer = _store->PossibleRvDiscountOffer();
    if (!offer || !_featureFlag->IsRvStoreDiscountEnabled() || !_ftueDataProvider->FinishedTutorial()) return nullptr;
    if (!_ads->HasVideos()) return nullptr;
    int32_t days = _playerBehavior->History().GetTotalDaysPlayed();
    if (days == 0) days = _episode->CurrentEpisodeId() > MinRetentionFallbackEpisode;
    return offer->LaunchDay <= days ? offer : nullptr;
}

int32_t StoreCoupon::VideosWatched() const {
    auto& possible = _store->Saved().StoreRvDiscountHistory.PossibleOffer;
    return possible ? possible->RewardVideoCount : 0;
}

RvDiscountProgress StoreCoupon::DiscountProgress() const {
    auto* offer = Offer();
    return offer ? RvDiscountProgress{int32_t(offer->DiscountPercentage()), VideosWatched(), offer->RvCap}
                 : RvDiscountProgress();
}

bool StoreCoupon::CanShowPopup(const RvDiscountOfferSetting& offer) const {
    auto* state = _store->Saved().StoreRvDiscountHistory.TryGetItem(offer);
    if (IsRunning()) return false;
    if (!state || state->LastOfferPopupShownTime == 0) return true;
    return offer.Frequency == OfferFrequencyType::Daily &&
           TimeUtils::GetTotalDaysBetweenTimestampAndNow(state->LastOfferPopupShownTime) > 0;
}

void StoreCoupon::TryHandleAppLaunch() {
    auto* offer = Offer();
    if (offer && CanShowPopup(*offer))
        _moment->Present(PopupType::StoreDiscountOffer, std::make_shared<StoreDiscountOfferPopupData>(*offer));
}

// ---- earned and ended

void StoreCoupon::CountVideo() {
    auto* offer = Offer();
    auto* state = offer ? _store->Saved().StoreRvDiscountHistory.TryGetItem(*offer) : nullptr;
    if (!state || IsRunning()) return;
    if (++state->RewardVideoCount >= offer->RvCap && _store->ActivateRvDiscountOffer(*offer)) {
        Log("discount_coupon_started", *offer);
        ScheduleEnd();
        StoreObserver::FireEvent<StoreEvent::RvDiscountOfferActivated>(*offer);
    }
    _playerProgress->SaveProgress(SavePriority::Medium, "rv_discount_offer_watched");
    Changed();
}

void StoreCoupon::ScheduleEnd() {
    auto* offer = _store->ActiveRvDiscountOffer();
    if (!offer) return;
    auto began = _store->Saved().StoreRvDiscountHistory.PossibleOffer->OfferActivationTime;
    auto end = TimeUtils::AddSecondsToUtcTimestamp(began, offer->DurationMinutes * 60);
    _timers->CancelTimer(offer->OfferName);
    _timer = _timers->CreateDateTimer(offer->OfferName, float(TimeUtils::GetSecondsBetweenTimestampAndUtcNow(end)));
    Listen(_timer->OnComplete, &StoreCoupon::Expire);
}

void StoreCoupon::Expire() {
    auto* running = _store->ActiveRvDiscountOffer();
    if (!running) return;
    auto offer = *running;
    _store->ExpireRvDiscountOffer(offer);
    TellEnd("discount_coupon_NoBuy", offer);
}

void StoreCoupon::TellEnd(const char* event, const RvDiscountOfferSetting& offer) {
    Log(event, offer);
    _timers->CancelTimer(offer.OfferName);
    _timer = nullptr;
    StoreObserver::FireEvent<StoreEvent::RvDiscountOfferDeactivated>(offer);
    _playerProgress->SaveProgress(SavePriority::Medium, "rv_discount_offer_over");
    Changed();
}
