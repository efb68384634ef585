#include "Domains/PiggyBank/PiggyBankDataProvider.h"

TEST_CASE("a fuller piggy bank pays more for each star, to the coin") {
    PiggyBankTiers bank;
    CHECK(!bank.HasTiers());
    CHECK(bank.CoinsFor(100, 0) == 0);
    bank.SetTiers({{3, 500, 2}, {1, 0, 1}, {2, 200, 1.1f}});
    const std::tuple<uint32_t, size_t, int32_t> cases[] = {{0, 0, 0},     {199, 0, 199},  {200, 1, 220},
                                                           {201, 1, 222}, {500, 2, 1000}, {9000, 2, 18000}};
    for (auto [stars, tier, coins] : cases) {
        CAPTURE(stars);
        CHECK(bank.TierOf(stars) == tier);
        CHECK(bank.CoinsFor(stars, tier) == coins);
    }
}
