#include "Domains/Store/NoAdsPopupController.h"
#include "Domains/Data/Currency/CurrencyPopups.h"
#include "Domains/Data/Store/IStoresOffersManager.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "NoAdsPopupController";

void NoAdsPopupController::Start() {
    TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, [this](int32_t episode) {
        _decision.Stop(); // if several episodes begin at once, only the last one counts
        _decision = After(GameSeconds(0), [this, episode] { Decide(episode); });
    });
    Listen(_popupManager->OnPopupEvent, [this](PopupType type, bool isOpen) {
        if (isOpen && type == PopupType::NoAds)
            _noAds->SetCurrentDailyNoAdsCappedCount(_noAds->CurrentDailyNoAdsCappedCount() + 1);
    });
}

NoAdsPopupController::Today NoAdsPopupController::CountToday() const {
    Today today{.Offered = _noAds->CurrentDailyNoAdsCappedCount(),
                .AdsSeen = _noAds->CurrentDailyInterstitialAdCount()};
    for (auto& offer : _store->Config().RemoveAdsOffers.OfferSettings) {
        today.Cap = std::max(today.Cap, offer.DailyCap.value_or(0));
        int32_t frequency = offer.InterstitialFrequency.value_or(0);
        if (frequency > 0) today.Frequency = today.Frequency ? std::min(today.Frequency, frequency) : frequency;
    }
    return today;
}

void NoAdsPopupController::Decide(int32_t episode) {
    if (_episode->IsOutOfContent()) return;
    for (auto* offers : Services::All<IEpisodeTransitionHandler>())
        if (offers->TryHandleTransitionToEpisode(episode)) return;
    if (_noAds->IsNoAdsActive()) return LogInfo("User has No ads active, canceling offer presentation", LogTag);
    if (episode < _mediationConfiguration->MediationConfiguration().MinimumEpisodeForNoAdsOffer)
        return LogInfo("Minimum chapter condition not met, canceling offer presentation", LogTag);
    if (!_noAds->IsForSale()) return LogInfo("User sees no ads, canceling offer presentation", LogTag);
    auto today = CountToday();
    if (today.IsDue()) _moment->Present(PopupType::NoAds);
    else if (today.Offered >= today.Cap)
        LogInfo(Format("Capped offers daily cap reached. Current count: %d", int(today.Offered)), LogTag);
    else
        LogInfo(
            Format("Frequency based offer %d not ready. Current count: %d", int(today.Frequency), int(today.AdsSeen)),
            LogTag);
}
