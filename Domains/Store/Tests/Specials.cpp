#include "Domains/Core/Tests/TestClock.h"
#include "Domains/Store/TodaysSpecials.h"

static DateTime At(const char* text) {
    DateTime date;
    REQUIRE(DateTime::Parse(text, date));
    return date;
}

static LimitedTimeOffersConfiguration TestOffers() {
    LimitedTimeOffersConfiguration config;
    for (auto [offer, option] : std::vector<std::pair<int32_t, int32_t>>{{1, 0}, {1, 2}, {2, 1}, {3, 1}, {4, 1}})
        config.LimitedTimeOfferSettings.push_back({.OfferId = offer, .OptionId = option});
    config.LimitedTimeProbabilities = {{12, 1}, {48, 1}};
    return config;
}

static bool Has(const std::vector<DailySpecialSaveData>& specials, int32_t offer, int32_t option) {
    return std::ranges::any_of(specials, [=](auto& s) { return s.OfferID == offer && s.OptionID == option; });
}

TEST_CASE_FIXTURE(TestClock,
                  "running specials stay, the first one can be bought once, and no special ends in the past") {
    auto config = TestOffers();
    SpecialsDraw draw{config, 3, false, At("2026-01-05T11:00:00Z"), At("2026-01-05T12:00:00Z")};
    auto specials =
        draw.From({{3, 1, At("2026-01-05T11:30:00Z")}, {4, 1, At("2026-01-05T10:59:00Z")}, {9, 1, At("2026-02-01")}});
    CHECK(specials.size() == 3);
    CHECK(Has(specials, 1, 0));
    CHECK(Has(specials, 3, 1));
    for (auto& special : specials)
        if (!special.IsFirstTimeOffer()) CHECK(special.EndTime > draw.Now);
    CHECK(draw.EndOf(config.LimitedTimeOfferSettings[2]) == At("2026-01-06T12:00:00Z")); // 12 hours have already passed

    draw.DidPurchaseFirst = true;
    specials = draw.From(specials);
    CHECK(specials.size() == 3);
    CHECK(!Has(specials, 1, 0));
    CHECK(Has(specials, 1, 2));

    LimitedTimeOffersConfiguration nothing;
    CHECK(SpecialsDraw{nothing, 3, false, draw.Now, draw.NextTurnover}.From(specials).empty());
}
