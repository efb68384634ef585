#include "Domains/Core/Tests/TestClock.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Store/StoreSaveData.h"

TEST_CASE("the shop's cells are read with their units and limits") {
    SheetFaults faults;
    auto store = StoreConfigurationParser().ParseMultiDataSetConfiguration(
        {"Store", "DAILY DEALS: SETTINGS / COST / OUTPUTS,,,,,ENERGY REFILL OFFERS,,,,COINS OFFERS,,,,PO SETTINGS,,,,\n"
                  "offer_id,coin_cost,item_type,item_rank,daily_cap,offer_id,offer_name,gems_cost,energy,"
                  "offer_id,offer_name,usd_cost,gems,offer_id,trigger,trigger_freq,cycle_days,po_active\n"
                  "3,,42,1,,2,video,0,15,1,coins_purse,0.99,7,1,ooc,once_daily,7,\n"
                  "2,-5,0,1,2,1,first,15,100,,,,,2,out_of_coins,once,7,TRUE\n"
                  "2,5,0,1,0,1,second,1,1,,,,,,,,,\n3,1,0,4,3,5,other,1,1,,,,,,,,,\n"},
        faults);
    auto& deals = store.DailyDealsConfigurationData;
    REQUIRE(deals.DealSettings.size() == 3); // the deal with a negative price is left out
    CHECK(deals.DealSettings[0].DailyCapCount == 1);
    CHECK(!deals.DealSettings[1].HasDailyCap());
    auto slots = deals.DealSettingsByOfferId();
    REQUIRE(slots.size() == 2);
    CHECK(slots[0].OfferId == 3);
    CHECK(slots[0].Options.size() == 2);
    CHECK(store.EnergyRefillOffers.PremiumRefill->OfferName == "first");
    CHECK(store.EnergyRefillOffers.RvRefill->EnergyReward == 15);
    CHECK(!store.EnergyRefillOffers.FreeRefill);
    CHECK(store.CurrencyPacksConfiguration.CoinsOfferSettings[0].Reward == 0); // gems aren't coins
    auto& offers = store.PersonalOffersConfiguration.PersonalOffersSettings;
    REQUIRE(offers.size() == 1);
    CHECK(offers[0].TriggerType == OfferTriggerType::OutOfCoins);
    CHECK(!offers[0].IsActive);
}

TEST_CASE("a product id contains its offer and option") {
    using Data = StoreUtils::OfferData;
    const std::pair<const char*, Data> cases[] = {
        {"coins_pack_3", {"coins_pack", 3}}, {"no.ads", {"no.ads", {}}}, {"pack_", {"pack_", {}}}, {"", {"", {}}}};
    for (auto& [id, data] : cases) CHECK(StoreUtils::ParseOfferData(id) == data);
    CHECK(SimpleProduct::Option("gem_top_up", 2, {}).ProductId == "gem_top_up_2");
    CHECK(SimpleProduct::Option("gem_top_up", 2, {}).ProductTitle == "gem top up");
}

static StorePurchasedProduct Bought(const char* id, const char* transaction, const char* usd = "0") {
    StorePurchasedProduct product{.ProductId = id, .TransactionId = transaction};
    Decimal::Parse(usd, product.UsdPrice);
    return product;
}

TEST_CASE_FIXTURE(TestClock, "a missing dollar price is added later") {
    StorePurchaseHistory history;
    history.AddPurchasedProduct(Bought("gems_pouch", "a", "4.99"));
    Pass(1);
    history.AddPurchasedProduct(Bought("gems_handful", "b"));
    CHECK(!history.InvalidateHistoryUsdPrices({}));
    Decimal price;
    Decimal::Parse("0.99", price);
    CHECK(history.InvalidateHistoryUsdPrices({{"gems_handful", SimpleProduct::Named("gems_handful", price)}}));
    CHECK(history.TotalUsdSpent.Text() == "5.98");
    CHECK(history.GetLastPurchasedProductWithName("gems")->TransactionId == "b");
    CHECK(history.KnowsTransaction("a"));
}

TEST_CASE_FIXTURE(TestClock, "hours without ads add up, and for ever stays for ever") {
    static constexpr int64_t Hour = 3'600'000;
    NoAdsPurchasedHistory history;
    CHECK(!history.IsNoAdsActive());
    int64_t start = TimeUtils::GetCurrentUtcTimestampMillis();
    history.LogNoAdsProductPurchased(Bought("no.ads.week", "a"), 24);
    Pass(6 * 3600);
    history.LogNoAdsProductPurchased(Bought("no.ads.week", "a"), 24); // reported twice
    CHECK(history.GetActiveNoAdsEndTimestamp() == start + 24 * Hour);
    history.LogNoAdsProductPurchased(Bought("no.ads.week", "b"), 24);
    CHECK(history.GetActiveNoAdsEndTimestamp() == start + 48 * Hour);
    history.LogNoAdsProductPurchased(Bought("no.ads.forever", "c"));
    history.LogNoAdsProductPurchased(Bought("no.ads.week", "d"), 24);
    Pass(1000 * 3600);
    CHECK(history.HasNoAdsForeverPurchased());
    CHECK(history.IsNoAdsActive());
}

TEST_CASE_FIXTURE(TestClock, "a used coupon never returns") {
    RvDiscountOfferSetting rose{.OfferId = 1, .OfferName = "rose", .DurationMinutes = 60, .Active = true};
    auto mint = rose;
    mint.OfferName = "mint";
    StoreRvDiscountHistory history;
    CHECK(history.TryAddPossibleOffer(rose));
    CHECK(!history.TryAddPossibleOffer(mint));
    CHECK(!history.CanActivateOffer(mint));
    CHECK(history.ActivateWithOffer(rose));
    int64_t start = TimeUtils::GetCurrentUtcTimestampMillis();
    history.InvalidateActiveOffer(rose, start + 3'599'999);
    CHECK(history.GetActiveOfferName());
    history.InvalidateActiveOffer(rose, start + 3'600'000);
    CHECK(!history.GetActiveOfferName());
    CHECK(history.ActivateWithOffer(rose)); // again, after new videos
    history.ConsumeOffer(rose);
    CHECK(!history.TryAddPossibleOffer(rose));
    CHECK(history.TryAddPossibleOffer(mint));
}

TEST_CASE_FIXTURE(TestClock, "an offer has one record, and a new size resets it") {
    PapHistory history;
    auto& offer = history.AddPapData(4, 1, 2000);
    offer.LastTriggerCount = 3;
    CHECK(history.AddPapData(4, 1, 1000).EndTimestamp == 2000);
    CHECK(offer.LastTriggerCount == 3);
    history.MarkOfferAsPurchased(4, 2); // not the one on offer
    CHECK(!offer.Purchased);
    history.MarkOfferAsPurchased(4, 1);
    CHECK(offer.Purchased);
    history.AddPapData(4, 2);
    CHECK(history.ActivePapOffers == std::vector<PapSaveData>{{{.OfferId = 4, .OptionId = 2, .EndTimestamp = 2000}}});
    CHECK(!history.ActivePapOffers[0].Purchased);
    CHECK(history.GetPurchaseCountFor(4) == 2);
    CHECK(history.GetPurchasedOptionsForOffer(4) == std::vector<int32_t>{1, 2});
    CHECK(!history.DidPurchaseAnyOptionFromOffer(5));
}
