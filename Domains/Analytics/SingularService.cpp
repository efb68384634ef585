/*
 * Counts what the player earns and spends, and reports totals, ads, purchases and reached goals as
 * events. Each report goes through LogEvent, which builds the line and either queues it or hands
 * it to Send, depending on whether OnConsentGathered has been called. Send checks the consent
 * itself, so a refusal discards the queued events as well as the later ones. The counting in
 * HandleCurrencyUpdate doesn't depend on consent.
 */
#include "Domains/Analytics/SingularService.h"
#include "Domains/Analytics/AnalyticsHandlers.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/StringUtils.h"
#include "engine/core/Log.h"

// Send recognizes this event by comparing the whole line, so it has to be logged without
// parameters.
static constexpr const char* FirstPurchase = "ftd_IAP";

void SingularService::Start() {
    Listen(_consent->OnConsentGathered, &SingularService::OnConsentGathered);
    Listen(_purchases->Paid, &SingularService::ReportPurchase);
    CurrencyObserver::AddListener<CurrencyEvent::ReportUpdate>(this, &SingularService::HandleCurrencyUpdate);
}

void SingularService::LogEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters) {
    auto event = EventLine(name, parameters);
    if (_wasAsked) return Send(event);
    // The finished line is stored, so it keeps the values from the time of the event, even if it
    // is sent much later.
    _pendingEvents.push_back(event);
    if (_pendingEvents.size() > MostPending) _pendingEvents.pop_front();
}

void SingularService::OnConsentGathered() {
    _wasAsked = true;
    // The exchange empties the queue before anything is sent, so another answer later doesn't send
    // the same events again.
    for (auto& event : std::exchange(_pendingEvents, {})) Send(event);
}

void SingularService::Send(const std::string& event) {
    if (!_consent->DidConsent()) return;
    // This has to come after the check for consent, otherwise a purchase without consent would use
    // up the only report. The exchange returns the old flag and sets it: the first time it returns
    // false and the event is sent, later it returns true and the event ends here.
    if (event == FirstPurchase && std::exchange(History().IsFirstTimeDeposit, true)) return;
    _log->Write("Singular", event);
}

// ---- lifetime totals

// Reports contain the total, not the change. All currencies are counted, but only coins and gems are reported.
void SingularService::HandleCurrencyUpdate(CurrencyType currency, int32_t delta) {
    if (!delta) return;
    auto& totals = delta > 0 ? History().CurrencyCollectHistory : History().CurrencySpendHistory;
    // Widened to 64 bits first, because the absolute value of the lowest int32_t, -2147483648,
    // doesn't fit into an int32_t. The result is the new sum: with 100 collected so far, a change
    // of +20 gives 120.
    auto total = totals[currency] += uint32_t(std::abs(int64_t(delta)));
    if (currency != CurrencyType::Coins && currency != CurrencyType::Gems) return;
    auto name = StringUtils::ToLower(EnumUtils<CurrencyType>::GetDisplayName(currency));
    LogEvent((delta > 0 ? "collect_" : "spent_") + name, {{"value", total}});
}

void SingularService::ReportWatched(MediationAdUnitType type, const std::string& placement) {
    if (type == MediationAdUnitType::Interstitial) LogEvent("int_shown");
    if (type == MediationAdUnitType::RewardedVideo) LogEvent("rv_shown", {{"rv_placement", placement}});
}

void SingularService::ReportRevenue(const AdInfo& ad) {
    if (ad.Revenue > 0)
        LogEvent("ad_revenue", {{"ad_platform", ad.Network},
                                {"currency", "USD"},
                                {"revenue", ad.Revenue},
                                {"placement", ad.Placement},
                                {"ad_unit_name", EnumUtils<MediationAdUnitType>::GetDisplayName(ad.Type)}});
}

void SingularService::ReportPurchase(const Purchase& purchase) {
    auto& product = purchase.Product;
    LogEvent(
        "purchased_IAP",
        {{"product_id", product.ProductId}, {"revenue", product.Price.ToDouble()}, {"currency", product.CurrencyCode}});
    // Goals are whole dollars, so the price is rounded up: 4.99 counts as 5.
    ReportPurchaseGoal(int32_t(std::ceil(product.UsdPrice.ToDouble())));
    LogEvent(FirstPurchase); // sent only once, with the first purchase after the player's consent
    if (StringUtils::ToLower(product.ProductId).contains("no.ads")) LogEvent("IAP_no_ads");
}

// ---- goals of campaigns

SingularCampaignGoals SingularService::CampaignGoals() const {
    SingularCampaignGoals goals; // goals are optional
    // Read again for each report, so a changed remote value applies to the next one. An empty text
    // leaves the lists empty, which means that no goal is reported. Only a text that can't be
    // parsed causes a warning.
    auto text = _remoteConfiguration->GetRemoteConfigJsonValue("SingularCampaignGoals");
    if (!text.empty() && !FromJson(text, goals)) LogWarning("The campaign goals are unreadable", "SingularService");
    return goals;
}

// A price above all goals counts as the largest goal.
void SingularService::ReportPurchaseGoal(int32_t dollars) {
    auto goals = CampaignGoals().ReachedPurchase;
    // With the goals 5, 10 and 20, a price of 50 becomes 20 and sends "iap_20usd", while 7 stays
    // 7, matches no goal and sends nothing. The check for an empty list is needed because max
    // requires at least one element.
    if (!goals.empty()) dollars = std::min(dollars, std::ranges::max(goals));
    if (std::ranges::count(goals, dollars)) LogEvent("iap_" + std::to_string(dollars) + "usd");
}

void SingularService::ReportEpisodeReached(int32_t episodeId) {
    // Only the exact number counts. If a goal is 10 and the calls go from 9 to 11, nothing is sent
    // for it.
    if (std::ranges::count(CampaignGoals().ReachedEpisodes, episodeId))
        LogEvent("reached_episode_" + std::to_string(episodeId));
}

void SingularService::ReportSketchbookAlbumCompleted(int32_t sketchbookId) {
    if (std::ranges::count(CampaignGoals().SketchbookAlbumsCompleted, sketchbookId))
        LogEvent("sketchbook_complete_" + std::to_string(sketchbookId));
}
