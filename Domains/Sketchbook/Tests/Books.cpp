/*
 * Plays through the sketchbooks with real providers and a small configuration of two books. The
 * fixture loads the content and then an empty record, and the tests buy, design and collect
 * through the same calls as the game. To imitate an update, they set up a changed configuration
 * and load the same record again, which has kept the progress so far.
 */
#include "Domains/Sketchbook/Looks.h"
#include "Domains/Sketchbook/SketchBookDataProvider.h"
#include "Domains/Sketchbook/SketchBookRewards.h"
#include "Domains/Tasks/Tests/Studio.h"
#include "Domains/Tutorial/FtueDataProvider.h"

using Status = SketchBookOutfitDesignItemStatus;

namespace {
// The outfit id is derived from book and page, so both options of page 1 in book 1 belong to
// outfit 11, and page 1 of book 2 is outfit 21.
SketchBookSettings Sketch(int32_t id, int32_t book, int32_t set, int32_t page, int32_t option, int32_t stars) {
    return {.BookId = book,
            .SetId = set,
            .PageId = page,
            .OptionId = option,
            .SketchId = id,
            .SketchXp = stars,
            .RedesignCoins = 50,
            .OutfitId = book * 10 + page};
}

// Book 1 has two sets, whose sketches 1 and 2 are page 1, and 3 page 2. Book 2 has one sketch.
struct TwoBooks : SketchBookConfiguration {
    // The sets of book 1 cost 300 and 50 stars and book 2 costs 10, so the 1000 stars that several
    // tests give are enough for everything. Page 2 and book 2 have no rewards.
    TwoBooks() {
        BookSettings = {Sketch(1, 1, 1, 1, 1, 100), Sketch(2, 1, 1, 1, 2, 200), Sketch(3, 1, 2, 2, 1, 50),
                        Sketch(4, 2, 1, 1, 1, 10)};
        BookRewards = {{.BookId = 1, .Coins = 500, .Energy = 20, .ItemRewards = {{ItemCollectionType::Shirts, 2}}}};
        PageRewards = {{.BookId = 1,
                        .PageId = 1,
                        .Coins = 100,
                        .Gems = 0,
                        .ItemRewards = {{ItemCollectionType::Shirts, 1}, {ItemCollectionType::Pants, 1}}}};
    }
};

// The order of the members matters: Books and Prizes refer to services inside Drawers, and Record
// has to outlive the provider that writes to it.
struct Sketchbook : GameRules {
    SketchBookSaveData Record;
    Services Drawers;
    SketchBookDataProvider& Books;
    SketchBookRewards& Prizes;

    // The comma operator inside the extra parentheses adds the tutorial service first, drops that
    // result and binds Books to the second one.
    Sketchbook()
        : Books((Drawers.Add<FtueDataProvider, IFtueDataProvider>(),
                 Drawers.Add<SketchBookDataProvider, ISketchBookDataProvider>())),
          Prizes(Drawers.Add<SketchBookRewards>()) {
        Drawers.Start();
        LoadPlayer();
        Books.SetupSketchBookData(TwoBooks());
        Books.LoadSavedData(Record);
    }
    void Give(CurrencyType currency, int32_t amount) { Bank.UpdateCurrency(currency, amount, false, {}); }
    // Uses option 1 throughout, so sketch 23 gets the version "23_1". OpenedNextSet also counts as
    // a success.
    void Design(std::initializer_list<int32_t> sketches) {
        for (int32_t id : sketches) {
            REQUIRE(Books.PurchaseSketch(id) != SketchPurchase::Refused);
            Books.PreviewDesign(id, 1);
            REQUIRE(Books.ConfirmDesign(id));
        }
    }
    // Both outfits go first, because a book can't be collected while one of its outfits is still
    // open.
    void FinishFirstBook() {
        Give(CurrencyType::Xp, 1000);
        Design({1, 2, 3});
        REQUIRE(Prizes.CollectOutfit(1, 1));
        REQUIRE(Prizes.CollectOutfit(1, 2));
        REQUIRE(Prizes.CollectBook(1));
    }
};
} // namespace

TEST_CASE_FIXTURE(Sketchbook, "sketches are bought set after set, for stars and once") {
    uint32_t before = Amount(CurrencyType::Xp);
    // Brings the stars to exactly 299, whatever the player starts with; if that is more, the cast
    // makes the difference negative.
    Give(CurrencyType::Xp, int32_t(299 - before));
    CHECK(Books.GetNumOfAvailableSketches() == 2);
    CHECK(Books.PurchaseSketch(3) == SketchPurchase::Refused); // belongs to the next set
    CHECK(Books.PurchaseSketch(99) == SketchPurchase::Refused);
    CHECK(Books.PurchaseSketch(1) == SketchPurchase::Bought);
    CHECK(Books.PurchaseSketch(1) == SketchPurchase::Refused);
    CHECK(Books.PurchaseSketch(2) == SketchPurchase::Refused); // one star is missing
    CHECK(Amount(CurrencyType::Xp) == 199);
    Give(CurrencyType::Xp, 1);
    // Sketch 1 left 199 stars, and one more makes the 200 for sketch 2. That empties the balance
    // and completes set 1.
    CHECK(Books.PurchaseSketch(2) == SketchPurchase::OpenedNextSet);
    CHECK(Amount(CurrencyType::Xp) == 0);
    CHECK(Books.CurrentSketchBookStatusData()->SketchesToBeDesigned == std::vector{1, 2});
    Books.HandleDesignSketch(1);
    CHECK(Books.CurrentSketchBookStatusData()->SketchesToBeDesigned == std::vector{2, 1});
    // Set 2 is open by now, but sketch 3 costs 50 stars and the balance is 0.
    CHECK(Books.GetSketchOutfitDesignStatusForSketch(3) == Status::Inactive);
    Give(CurrencyType::Xp, 50);
    CHECK(Books.GetSketchOutfitDesignStatusForSketch(3) == Status::ActiveCta);
}

TEST_CASE_FIXTURE(Sketchbook, "a redesign costs coins, and nothing while the sketch still waits for its design") {
    Give(CurrencyType::Xp, 300);
    // 99 coins pay for one redesign at 50 and leave 49, one short of a second.
    Give(CurrencyType::Coins, int32_t(99 - Amount(CurrencyType::Coins)));
    CHECK(Books.PurchaseSketch(1) == SketchPurchase::Bought);
    CHECK_FALSE(Books.PurchaseRedesign(1));
    Books.PreviewDesign(1, 2);
    CHECK(Books.ConfirmDesign(1));
    CHECK_FALSE(Books.ConfirmDesign(1));
    CHECK(Books.PurchaseRedesign(1));
    CHECK_FALSE(Books.PurchaseRedesign(1));
    CHECK(Amount(CurrencyType::Coins) == 49);
    CHECK(Books.GetPurchasedSketchDetails(1)->SketchVersion == "1_2"); // the old design stays until a new one is chosen
    Books.PreviewDesign(1, 3);
    CHECK(Books.ConfirmDesign(1));
    CHECK(Books.GetPurchasedSketchDetails(1)->SketchVersion == "1_3");
    CHECK_FALSE(Books.PurchaseRedesign(1)); // a coin is missing
    CHECK(Amount(CurrencyType::Coins) == 49);
}

TEST_CASE_FIXTURE(Sketchbook,
                  "a page pays what it has always shown, and each page and book pays once, whichever book is open") {
    auto rewards = Books.GetPageRewards(1, 1);
    // One entry is the 100 coins and the other a single item, although the page lists two
    // collections. The 0 gems add no entry.
    REQUIRE(rewards.size() == 2);
    CHECK((rewards[0].Amount == 100 && rewards[0].AsCurrency && !rewards[1].AsCurrency));
    // One equal result could be luck if the item were drawn again, so it is read many times.
    for (int i = 0; i < 20; ++i) CHECK(Books.GetPageRewards(1, 1) == rewards);
    CHECK(Saves.size() == 1); // it pays the same after a crash
    CHECK(Books.GetPageRewards(1, 2).empty());
    Give(CurrencyType::Xp, 1000);
    CHECK_FALSE(Prizes.CollectOutfit(1, 1));
    Design({1, 2});
    CHECK(Books.CurrentSketchBookStatusData()->PageDetails.back().PageID == 1); // finished pages are last
    // With book 2 open, collecting from book 1 shows that the ids passed in count, not the current
    // book.
    Books.SetCurrentSketchbook(2);
    uint32_t coins = Amount(CurrencyType::Coins);
    Saves.clear();
    CHECK(Prizes.CollectOutfit(1, 1, {Items.GetItem(rewards[1].ItemId), 1}));
    CHECK_FALSE(Prizes.CollectOutfit(1, 1));
    CHECK(Amount(CurrencyType::Coins) == coins + 100);
    // The bonus is the same item that the page pays, yet both are kept as separate gifts.
    CHECK(WaitingGifts.UnclaimedGifts.Items.size() == 2);
    CHECK(Saves.back() == "sketchbook_outfit_complete");
    CHECK(Books.DidFinishOutfit(11));
    Books.SetCurrentSketchbook(1);
    CHECK_FALSE(Prizes.CollectBook(1));
    Design({3});
    CHECK(Prizes.CollectOutfit(1, 2));
    // 500 coins, 20 energy and one item.
    CHECK(Books.GetBookRewards(1).size() == 3);
    CHECK(Prizes.CollectBook(1));
    CHECK_FALSE(Prizes.CollectBook(1));
    // 100 from page 1 and 500 from the book; page 2 pays nothing.
    CHECK(Amount(CurrencyType::Coins) == coins + 600);
}

TEST_CASE_FIXTURE(Sketchbook, "book follows book until there are no more, and goes on when an update adds one") {
    CHECK_FALSE(Books.IdSketchBookReadyForNewEpisode());
    FinishFirstBook();
    CHECK_FALSE(Books.IsOutOfContent());
    CHECK(Books.GetNumOfAvailableSketches() == 1); // this one is in the next book, which isn't open yet
    CHECK(Books.IdSketchBookReadyForNewEpisode());
    CHECK(Books.CurrentSketchBookID() == 2);
    CHECK_FALSE(Books.IdSketchBookReadyForNewEpisode());
    Design({4});
    CHECK(Prizes.CollectOutfit(2, 1));
    CHECK(Prizes.CollectBook(2));
    CHECK(Books.IsOutOfContent());
    Books.SetCurrentSketchbook(1); // only to look at it
    CHECK(Books.IsOutOfContent());
    CHECK(Books.TotalSketchesToCompleteContent() == 0);
    CHECK(Books.TotalOutfitsToCompleteContent() == 0);

    TwoBooks more;
    more.BookSettings.push_back(Sketch(5, 3, 1, 1, 1, 10));
    Books.SetupSketchBookData(more);
    Books.LoadSavedData(Record);
    CHECK_FALSE(Books.IsOutOfContent());
    CHECK(Books.IsNewBookWaiting());
    CHECK(Books.GetNumOfAvailableSketches() == 1);
    // Book 1 was open for a look, but the step goes to book 3, because book 2 is already finished.
    CHECK(Books.IdSketchBookReadyForNewEpisode());
    CHECK_FALSE(Books.IsNewBookWaiting());
    CHECK(Books.CurrentSketchBookID() == 3);

    // Makes the outfit ready without purchases; collecting it and the book is still left to do.
    Books.FinishAllOutfits();
    CHECK((Prizes.CollectOutfit(3, 1) && Prizes.CollectBook(3)));

    Books.ResetSketchBook(2);
    CHECK(Books.CurrentSketchBookID() == 2);
    CHECK((Books.IsPurchased(1) && !Books.IsPurchased(4) && !Books.GetSketchbookStatus(3)));
}

TEST_CASE_FIXTURE(Sketchbook, "a book begun before gets the sets and pages that were added to it") {
    Give(CurrencyType::Xp, 1000);
    Design({1, 2, 3});
    TwoBooks more;
    // Sketch 3, already bought, moves from set 2 to set 3, and the new sketch 5 takes its place in
    // set 2.
    more.BookSettings[2].SetId = 3; // a new set comes before it, and another one behind it
    more.BookSettings.push_back(Sketch(5, 1, 2, 3, 1, 10));
    more.BookSettings.push_back(Sketch(6, 1, 5, 3, 2, 10)); // there is no set 4
    Books.SetupSketchBookData(more);
    Books.LoadSavedData(Record);
    CHECK(Books.CurrentSketchBookStatusData()->PageDetails.size() == 3);
    CHECK(Books.PurchaseSketch(6) == SketchPurchase::Refused);
    // Sketch 5 completes set 2. Set 3 holds just the purchased sketch 3 and set 4 doesn't exist,
    // so both are passed over and set 5 opens with sketch 6.
    CHECK(Books.PurchaseSketch(5) == SketchPurchase::OpenedNextSet);
    CHECK(Books.PurchaseSketch(6) == SketchPurchase::Bought);
}

TEST_CASE_FIXTURE(Sketchbook, "a finished book opens once more to pay an outfit that was added to it") {
    FinishFirstBook();
    TwoBooks more;
    more.BookSettings.push_back(Sketch(5, 1, 3, 3, 1, 10));
    Books.SetupSketchBookData(more);
    Books.LoadSavedData(Record);
    Design({5});
    // Without the added page this would be true by now; the outfit of page 3 has to be collected
    // first.
    CHECK_FALSE(Books.IdSketchBookReadyForNewEpisode());
    CHECK(Prizes.CollectOutfit(1, 3));
    CHECK(Books.IdSketchBookReadyForNewEpisode());
}

TEST_CASE_FIXTURE(Sketchbook, "sketches that an update has removed are neither shown nor needed") {
    Give(CurrencyType::Xp, 1000);
    CHECK(Books.PurchaseSketch(1) == SketchPurchase::Bought);
    TwoBooks fewer;
    // Takes away sketches 1 and 2 and with them page 1, while sketch 1 is bought and still waits
    // for its design.
    std::erase_if(fewer.BookSettings, [](auto& sketch) { return sketch.BookId == 1 && sketch.PageId == 1; });
    Books.SetupSketchBookData(fewer);
    Books.LoadSavedData(Record);
    CHECK(Books.CurrentSketchBookStatusData()->SketchesToBeDesigned.empty());
    CHECK(Books.CurrentSketchBookStatusData()->PageDetails.front().PageID == 2);
}

TEST_CASE_FIXTURE(Sketchbook, "rows that cannot be told apart are named and left out") {
    TwoBooks wrong;
    // Sketch id 1 is already taken in book 1, even though this row names another book.
    wrong.BookSettings.push_back(Sketch(1, 2, 1, 1, 2, 1));
    // The id is new, but option 2 of this page already belongs to sketch 2.
    wrong.BookSettings.push_back(Sketch(8, 1, 1, 1, 2, 1));
    LogCatcher log;
    Books.SetupSketchBookData(wrong);
    CHECK(log.Lines().size() == 2);
    CHECK(Books.GetTotalSketchesForBook(1) == 3);
    CHECK(Books.GetTotalSketchesForBook(2) == 1);
}

// looks.json says that sketch 24 or 25 replaces sketch 23.
TEST_CASE_FIXTURE(Sketchbook, "a top or a skirt replaces a dress, except right after the dress was designed") {
    TwoBooks lemonGrove;
    lemonGrove.BookSettings = {Sketch(23, 1, 1, 1, 1, 1), Sketch(24, 1, 1, 1, 2, 1)};
    // Overrides the derived id 11, since the looks are asked for outfit 8 below.
    for (auto& sketch : lemonGrove.BookSettings) sketch.OutfitId = 8;
    Books.SetupSketchBookData(lemonGrove);
    Give(CurrencyType::Xp, 2);
    auto wears = [&](const char* picture, int32_t newest = 0) {
        // Requires exactly one match, so a picture that is drawn twice fails as well.
        return std::ranges::count(Looks::OnModel(Books, 8, newest), picture) == 1;
    };
    Design({23});
    CHECK((wears("23_1-on") && !wears("model-8-slip")));
    Design({24});
    CHECK((wears("24_1-on") && !wears("23_1-on") && wears("model-8-slip-skirt")));
    // Naming 23 as the newest sketch brings the dress back and hides 24, although both are
    // designed.
    CHECK((wears("23_1-on", 23) && !wears("24_1-on", 23)));
}
