/*
 * Checks that a goody bag's details follow its offer: none without an offer, the possible items
 * with one, and a fixed list for the joker offer.
 */
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Items/Tests/Studio.h"

TEST_CASE_FIXTURE(BoardRules, "the details of a goody bag list what its offer can give") {
    struct View : IItemInfoDisplay {
        using IItemInfoDisplay::DetailsOf;
    };
    GoodyBagItemConfig bag;
    CHECK(!View::DetailsOf(bag, *this));
    bag.CaseSpawnData = {{3, 100}};
    bag.ItemOutput = 5;
    auto details = View::DetailsOf(bag, *this);
    CHECK(details->Items == std::vector<ItemIdAmount>{{1402, 3}});
    CHECK(details->BackgroundID == 3);
    // The count is the bag's ItemOutput, not the number of items listed.
    CHECK(details->ThingsCount == 5);
    bag.CaseSpawnData = {{SpecialItemIds::GoodyBagJokerOfferID, 100}};
    details = View::DetailsOf(bag, *this);
    CHECK(details->Items == JokerGoodyBagItemIDCounts());
}
