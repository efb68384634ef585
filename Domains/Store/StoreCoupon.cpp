#include "Domains/Store/StoreCoupon.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Mediation/MediationPlacement.h"
#include "Domains/Data/Player/PlayerHistory.h"
#include "Domains/Data/Store/StoreDiscountOfferPopupData.h"

static constexpr const char* LogTag = "StoreCoupon";

static void Log(const char* event, const RvDiscountOfferSetting& offer) {
    LogGameEvent(event, {{"rv_discount_coupon", offer.DiscountPercentage()}});
}

void StoreCoupon::Start() {
    StoreObserver::AddListener<StoreEvent::RvDiscountOfferConsumed>(
        this, [this](const RvDiscountOfferSetting& offer) { TellEnd("discount_coupon_successful_IAP", offer); });
}

// ---- whether a coupon can be earned

std::string StoreCoupon::Obstacle() const {
    static constexpr int32_t MinRetentionFallbackEpisode = 8; // nobody gets further on the first day
    if (!_featureFlag->IsRvStoreDiscountEnabled()) return "RvDiscountOffer is disabled";
    auto& offers = _store->Config().RvDiscountOffers.OfferSettings;
    if (std::ranges::none_of(offers, &RvDiscountOfferSetting::Active)) return "No active RvDiscountOffer found";
    auto* offer = _store->PossibleRvDiscountOffer();
    if (!offer) return "RvDiscountOffer is blocked"; // the player has used it
    int32_t days = _playerBehavior->History().GetTotalDaysPlayed();
    if (days == 0) days = _episode->CurrentEpisodeId() > MinRetentionFallbackEpisode;
    if (offer->LaunchDay <= days) return {};
    return "RvDiscountOffer launch day " + std::to_string(offer->LaunchDay) + " is higher than user retention " +
           std::to_string(days) + "d";
}

const RvDiscountOfferSetting* StoreCoupon::Offer() const {
    if (auto* running = _store->ActiveRvDiscountOffer()) return running;
    bool isReady = _ftueDataProvider->FinishedTutorial() && _ads->HasVideos();
    return isReady && Obstacle().empty() ? _store->PossibleRvDiscountOffer() : nullptr;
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

bool StoreCoupon::CanBeAnnounced() const {
    static const auto Placement =
        EnumUtils<MediationPlacementNameType>::GetDisplayName(MediationPlacementNameType::StoreDiscount);
    auto* offer = Offer();
    if (!offer || IsRunning() || !_videos->CanDisplayRvPlacementByName(Placement)) return false;
    auto* state = _store->Saved().StoreRvDiscountHistory.TryGetItem(*offer);
    if (!state || state->LastOfferPopupShownTime == 0) return true;
    return offer->Frequency == OfferFrequencyType::Daily &&
           TimeUtils::GetTotalDaysBetweenTimestampAndNow(state->LastOfferPopupShownTime) > 0;
}

void StoreCoupon::TryHandleAppLaunch() {
    if (auto obstacle = Obstacle(); !IsRunning() && !obstacle.empty()) LogInfo(obstacle, LogTag);
    if (CanBeAnnounced())
        _moment->Present(PopupType::StoreDiscountOffer, std::make_shared<StoreDiscountOfferPopupData>(*Offer()));
}

// ---- earned and ended

void StoreCoupon::CountVideo() {
    auto* offer = Offer();
    auto* state = offer ? _store->Saved().StoreRvDiscountHistory.TryGetItem(*offer) : nullptr;
    if (!state || IsRunning()) return;
    _saver->ChangeUnplayed([&] {
        if (++state->RewardVideoCount >= offer->RvCap) Begin(*offer);
    });
    _playerProgress->SaveProgress(SavePriority::Medium, "rv_discount_offer_watched");
    Changed();
}

void StoreCoupon::Begin(const RvDiscountOfferSetting& offer) {
    if (!_store->ActivateRvDiscountOffer(offer)) return LogError("discount rv offer activation failed", LogTag);
    Log("discount_coupon_started", offer);
    ScheduleEnd();
    StoreObserver::FireEvent<StoreEvent::RvDiscountOfferActivated>(offer);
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
