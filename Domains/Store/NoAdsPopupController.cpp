#include "Domains/Store/NoAdsPopupController.h"
#include "Domains/Data/Currency/CurrencyPopups.h"
#include "Domains/Data/Store/IStoresOffersManager.h"
#include "Domains/Data/Tasks/TaskEvent.h"

void NoAdsPopupController::Start() {
    TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, [this](int32_t) {
        if (!_episode->IsOutOfContent()) DecideSoon();
    });
}

void NoAdsPopupController::DecideSoon() {
    static constexpr float PopupDelay = 3;
    _decision.Stop();
    _decision = After(RealSeconds(PopupDelay), [this] { Decide(); });
}

NoAdsPopupController::Today NoAdsPopupController::CountToday() const {
    Today today{.Offered = _ads->CurrentDailyNoAdsCappedCount(), .AdsSeen = _ads->CurrentDailyInterstitialAdCount()};
    for (auto& offer : _store->Config().RemoveAdsOffers.OfferSettings) {
        today.Cap = std::max(today.Cap, offer.DailyCap.value_or(0));
        int32_t frequency = offer.InterstitialFrequency.value_or(0);
        if (frequency > 0) today.Frequency = today.Frequency ? std::min(today.Frequency, frequency) : frequency;
    }
    return today;
}

void NoAdsPopupController::Decide() {
    if (!_ftueDataProvider->ActiveFtue().empty()) return DecideSoon(); // after the lesson
    int32_t episode = _episode->CurrentEpisodeId();
    for (auto* offers : Services::All<IEpisodeTransitionHandler>())
        if (offers->TryHandleTransitionToEpisode(episode)) return;
    if (_noAds->IsNoAdsActive()) return;
    if (episode < _mediationConfiguration->MediationConfiguration().MinimumEpisodeForNoAdsOffer) return;
    auto today = CountToday();
    if (!today.IsDue()) return;
    _moment->Present(Interruption::Disturbs, PopupType::NoAds, std::make_shared<NoAdsPopupData>());
    _ads->SetCurrentDailyNoAdsCappedCount(today.Offered + 1);
}
