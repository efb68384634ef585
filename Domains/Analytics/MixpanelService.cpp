/*
 * Reports the player's lifetime totals as user properties, and purchases and ad revenue as events.
 * Prepare sends all totals once, and afterwards each currency change sends the affected total
 * again. The totals are read from the player's history, which SingularService counts, so its
 * currency listener has to run before the one here. Calls with a leading :: go to the free
 * function SetUserProperty, not to the member, which writes a single property to the Mixpanel log.
 */
#include "Domains/Analytics/MixpanelService.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/StringUtils.h"

template <class E> static std::string NameOf(E value) { return EnumUtils<E>::GetDisplayName(value); }

void MixpanelService::Start() {
    Listen(_purchases->Paid, &MixpanelService::LogPurchaseSuccess);
    CurrencyObserver::AddListener<CurrencyEvent::ReportUpdate>(this, &MixpanelService::HandleCurrencyUpdate);
}

Task<> MixpanelService::Prepare(Progress) {
    ::SetUserProperty("episode", uint32_t(_currentEpisode->CurrentEpisodeId()));
    ::SetUserProperty("total_days", uint32_t(_playerBehavior->History().GetTotalDaysPlayed()));
    // The listener reports only currencies that change, so the totals from earlier sessions are
    // sent here.
    for (bool isCollected : {true, false})
        for (auto currency : EnumUtils<CurrencyType>::GetValues()) ReportTotal(currency, isCollected);
    co_return;
}

void MixpanelService::SetUserProperty(const std::string& name, const std::string& value) {
    _log->Write("Mixpanel", "player: " + name + "=" + value);
}

void MixpanelService::HandleCurrencyUpdate(CurrencyType currency, int32_t delta) {
    // The sign of the change selects the total, and the total is sent, not the change: +5 Xp sends
    // the whole sum as "stars_collected", -5 sends "stars_spent".
    if (delta) ReportTotal(currency, delta > 0);
}

void MixpanelService::ReportTotal(CurrencyType currency, bool isCollected) {
    auto& history = _playerBehavior->History();
    auto name = currency == CurrencyType::Xp ? "stars" : StringUtils::ToLower(NameOf(currency));
    auto total = isCollected ? history.GetTotalCurrencyGained(currency) : history.GetTotalCurrencySpent(currency);
    // A total of 0 is left out, so the property doesn't appear before the player has gained or
    // spent something.
    if (total) ::SetUserProperty(name + (isCollected ? "_collected" : "_spent"), total);
}

// The names of format and unit are swapped on purpose, because the evaluations expect it.
void MixpanelService::ReportRevenue(const AdInfo& ad) {
    using enum AnalyticsHandlerType;
    // Logs the same impression twice, because the amount has a different name for each receiver:
    // "value" for Firebase and "revenue" for Mixpanel. The target keeps the two apart.
    for (auto [target, revenue] : {std::pair{Firebase, "value"}, {Mixpanel, "revenue"}})
        LogGameEvent("custom_ad_impression",
                     {{"ad_platform", "max_sdk"},
                      {"ad_source", ad.Network},
                      {"ad_unit_name", NameOf(ad.Type)},
                      {"ad_format", ad.UnitId},
                      {"rv_placement", ad.Placement},
                      {"currency", "USD"},
                      {revenue, ad.Revenue}},
                     target);
}

// The amount and the currency have to be chosen by the same condition. With a valid USD price,
// both are in USD, otherwise both come from the store's own price. A mix would report, for
// example, an amount in yen as dollars.
void MixpanelService::LogPurchaseSuccess(const Purchase& purchase) {
    auto& product = purchase.Product;
    auto coupon = _discount->DiscountProgress();
    LogGameEvent("IAP_successful",
                 {{"product_id", product.ProductId},
                  {"current_episode", _currentEpisode->CurrentEpisodeId()},
                  {"revenue", (product.IsUsdPriceValid() ? product.UsdPrice : product.Price).ToDouble()},
                  {"currency", product.IsUsdPriceValid() ? "USD" : product.CurrencyCode},
                  {"rv_discount_coupon", coupon.Percentage},
                  {"rv_discount_progress", coupon.Watched},
                  {"rv_cap", coupon.Needed}},
                 AnalyticsHandlerType::Mixpanel);
}
