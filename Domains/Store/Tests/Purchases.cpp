#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/Tests/TestClock.h"
#include "Domains/Core/TimerService.h"
#include "Domains/Items/Tests/Studio.h"
#include "Domains/Store/GoodyBags.h"
#include "Domains/Store/Offers/OfferDataProvider.h"
#include "Domains/Store/PurchaseService.h"
#include "Domains/Store/StoreContents.h"
#include "Domains/Store/TodaysSpecials.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/core/Tests/TestFolder.h"
#include "platform/purchases/LocalShop.h"

namespace {

// The part of a save that these tests need.
struct Belongings {
    StoreSaveData Store;
    SavedParts Parts;
    std::map<int32_t, int32_t> Amounts; // by item id: how many the player has
    size_t Gifts = 0;
};

// One run of the game. It starts with what is on the disk, and can be cut off at any moment. Saving takes some frames,
// as it does on a real disk.
struct Run : Service,
             IItemsRewardsController,
             IPlayerStateSaver,
             IPlayerSaveManager,
             INoAdsDataProvider,
             ICurrentEpisode,
             ICloudGame,
             IRvDiscountProgress {
    Belongings& Disk;
    Belongings Now = Disk;
    bool IsDiskFull = false;
    bool HasCloudAnswered;
    Neighbours Beside;
    Services Scope;
    LocalShop* Shop = nullptr;
    PurchaseService* Purchases = nullptr;
    int Reports = 0; // how many purchases were reported as income

    explicit Run(Belongings& disk, bool hasCloudAnswered = true) : Disk(disk), HasCloudAnswered(hasCloudAnswered) {
        Scope.Offer<IItemsRewardsController, IPlayerStateSaver, IPlayerSaveManager, INoAdsDataProvider, ICurrentEpisode,
                    ICloudGame, IRvDiscountProgress>(*this);
        Scope.Offer<ICurrencyDataProvider, IWardrobeConfiguration>(Beside);
        Scope.Add<ItemsDataProvider, IItemsDataProvider>(); // empty: no product of this test needs the catalogue
        Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
        Scope.Add<TimerService, ITimerService, ITimerFactory>();
        auto& store = Scope.Add<StoreDataProvider>();
        Scope.Add<GoodyBags, IStoreDataProvider>();
        Scope.Add<StoreContents, IPurchaseContents>();
        auto& offers = Scope.Add<PersonalOfferDataProvider, IPurchaseContents>();
        auto& picks = Scope.Add<PapOfferDataProvider, IPurchaseContents>();
        Shop = &Scope.Add<LocalShop, IPurchases>();
        Purchases = &Scope.Add<PurchaseService, IPurchaseService>();
        Scope.Add<TodaysSpecials>();
        Listen(Purchases->Paid, [this](const Purchase&) { ++Reports; });
        Scope.Start();
        store.LoadLocalData();
        store.LoadSavedData(Now.Store);
        offers.LoadSavedData(Now.Store);
        picks.LoadSavedData(Now.Store);
        Purchases->LoadPart(Now.Parts);
        Purchases->Open();
        RunFrames(60);
    }
    ~Run() override { Scope.Dispose(); }

    int32_t CurrentEpisodeId() const override { return 1; }
    bool IsDataReady() const override { return true; }
    bool IsCloudMerged() const override { return HasCloudAnswered; }
    RvDiscountProgress DiscountProgress() const override { return {}; }
    bool SaveProgress(bool) override { return true; }
    Task<bool> SaveNow() override {
        Purchases->SavePart(Now.Parts);
        auto bytes = Now;
        co_await RealSeconds(0.05f);
        if (IsDiskFull) co_return false;
        Disk = bytes;
        co_return true;
    }
    void ChangeUnplayed(const std::function<void()>& change) override { change(); }
    std::vector<ItemRewardData> GenerateRewardsListFor(const ItemRewards& rewards) const override {
        std::vector<ItemRewardData> list;
        for (auto& thing : rewards.TypeRanks) list.push_back({100 + thing.Rank, thing.Amount});
        list.push_back({SpecialItemIds::GemsItemID, rewards.Gems.value_or(1), true});
        return list;
    }
    void SaveProgress(SavePriority, const std::string&, bool) override {}
    void ToggleSaveLock(bool) override {}
    bool IsSaveLocked() const override { return false; }
    void SetNoAdsPurchased(double) override {}
    std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const override {
        return rewards;
    }
    void CollectCurrencyReward(CurrencyType, int32_t, Vec2, const RewardSource&, RewardPart) override {}
    void CollectReward(const ItemConfigAmount&, Vec2, const RewardSource&, RewardPart) override {}
    void CollectReward(const ItemRewardData& reward, Vec2, const RewardSource&, RewardPart, const std::string&,
                       std::function<void()>) override {
        Now.Amounts[reward.ItemId] += reward.Amount;
        ++Now.Gifts;
    }
    void HandleNoAdsReward(Vec2, int32_t, RewardPart, const std::string&, std::function<void()>) override {}
};

struct Shopping : TestClock, TestFolder {
    std::vector<std::filesystem::path> Before = ContentFolders::Set({OTTILIE_SOURCE "/content"});
    ~Shopping() { ContentFolders::Set(Before); }
};

} // namespace

static size_t ThingsIn(const std::string& product) { // 0: not for sale
    for (auto* seller : Services::All<IPurchaseContents>())
        if (auto rewards = seller->GetRewardsOf(product)) return rewards->size();
    return 0;
}

static std::vector<std::string> AllProducts() {
    Belongings nothing;
    Run run(nothing);
    std::vector<std::string> products;
    for (auto& [id, product] : Inject<StoreDataProvider>()->PurchasableProducts())
        if (ThingsIn(id)) products.push_back(id);
    return products;
}

TEST_CASE_FIXTURE(Shopping, "wherever the game is cut off, a paid purchase is granted once and an unpaid one never") {
    using Answer = LocalShop::Answer;
    auto check = [&](const std::string& product, Answer answer, int frames) {
        CAPTURE(product);
        CAPTURE(int(answer));
        CAPTURE(frames);
        std::filesystem::remove(Path / "shop.json");
        std::filesystem::remove(Path / "shop.json.previous");
        Belongings disk;
        {
            Run run(disk);
            run.Listen(run.Shop->Asking, [&](const ShopProduct&) { run.Shop->Reply(answer); });
            REQUIRE(run.Purchases->Buy(product, {}));
            CHECK(!run.Purchases->Buy("coins_purse", {})); // one at a time
            RunFrames(frames);
        } // cut off: only the disk remains
        Pass(-3600); // somebody sets the clock back by an hour
        {
            Run again(disk);
            RunFrames(30);
        }
        Run later(disk);
        auto& books = later.Shop->Books();
        size_t things = ThingsIn(product);
        CHECK(later.Now.Gifts == things * books.Confirmed.size());
        CHECK(books.Unconfirmed.empty());
        CHECK(books.Confirmed.size() == books.Sold);
        CHECK(later.Now.Store.StorePurchaseHistory.TotalPurchased == books.Sold);
    };
    for (auto& product : AllProducts())
        for (int frames : {0, 53, 80}) check(product, Answer::Pays, frames);
    for (auto answer : {Answer::Pays, Answer::PaysLater, Answer::Cancels, Answer::IsDeclined})
        for (int frames : {0, 2, 4, 20, 49, 52, 54, 56, 80}) check("bundle_fashion_week", answer, frames);
}

TEST_CASE_FIXTURE(Shopping, "players get exactly what was shown, and only once, even if the disk is full") {
    Belongings disk;
    {
        Run run(disk);
        run.Listen(run.Shop->Asking, [&](const ShopProduct&) {
            run.IsDiskFull = true;
            run.Shop->Failed({"goody_joker_2", PurchaseFailureReason::Unknown, ""}); // answers, but for other products
            run.Shop->Bought({"earlier", "coins_purse"});
            CHECK(run.Now.Amounts == std::map<int32_t, int32_t>{{SpecialItemIds::CoinsItemID, 800}});
            run.Now.Amounts.clear();
            run.Shop->Reply(LocalShop::Answer::Pays);
        });
        REQUIRE(run.Purchases->Buy("goody_joker", {{122, 1}, {70, 1}}));
        RunFrames(90);
        run.Shop->Bought(run.Shop->Books().Unconfirmed.front()); // the shop reports it twice
        CHECK(run.Now.Amounts == std::map<int32_t, int32_t>{{122, 1}, {70, 1}});
        RunFrames(60);
        CHECK(run.Shop->Books().Confirmed.empty());
    }
    Run later(disk);
    CHECK(later.Now.Amounts == std::map<int32_t, int32_t>{{122, 1}, {70, 1}});
    RunFrames(30);
    CHECK(later.Shop->Books().Confirmed.size() == 1);
    later.IsDiskFull = true; // the shop doesn't ask for money if the purchase couldn't be saved
    bool isAsked = false;
    later.Listen(later.Shop->Asking, [&](const ShopProduct&) { isAsked = true; });
    CHECK(later.Purchases->Buy("gems_pouch", {}));
    RunFrames(30);
    CHECK(!isAsked);
    CHECK(!later.Purchases->IsBusy());
}

TEST_CASE_FIXTURE(Shopping, "a payment that takes days gives what was picked for it, whatever was bought in between") {
    const std::vector<ItemRewardData> picked{{122, 1}, {70, 2}, {SpecialItemIds::CoinsItemID, 320, true}};
    Belongings disk;
    {
        Run run(disk);
        auto answer = LocalShop::Answer::PaysLater;
        run.Listen(run.Shop->Asking, [&](const ShopProduct&) { run.Shop->Reply(answer); });
        auto buy = [&](const char* product, std::vector<ItemRewardData> rewards) {
            REQUIRE(run.Purchases->Buy(product, std::move(rewards)));
            RunFrames(90);
        };
        buy("pick_treats_1", picked);
        buy("pick_treats_1", {{71, 9}}); // refused: the first is still on its way
        answer = LocalShop::Answer::Cancels;
        buy("pick_looks_1", {{72, 9}});
        answer = LocalShop::Answer::Pays;
        buy("gems_handful", {});
        CHECK(run.Now.Amounts == std::map<int32_t, int32_t>{{SpecialItemIds::GemsItemID, 60}});
    }
    Run later(disk);
    CHECK(later.Now.Amounts ==
          std::map<int32_t, int32_t>{
              {122, 1}, {70, 2}, {SpecialItemIds::CoinsItemID, 320}, {SpecialItemIds::GemsItemID, 60}});
    CHECK(later.Now.Store.PendingPurchases.empty());
}

TEST_CASE_FIXTURE(Shopping, "an update during a payment changes nothing in what it brings") {
    Belongings disk;
    {
        Run run(disk);
        run.Listen(run.Shop->Asking, [&](const ShopProduct&) { run.Shop->Reply(LocalShop::Answer::PaysLater); });
        REQUIRE(run.Purchases->Buy("gems_handful", {}));
        RunFrames(90);
    }
    auto& pending = disk.Store.PendingPurchases.at(0);
    CHECK(pending.Rewards == std::vector<ItemRewardData>{{SpecialItemIds::GemsItemID, 60, true}});
    pending.ProductId = "gems_of_last_year"; // the new version neither sells nor knows it
    disk.Store.OwedPurchases = {
        {.ProductId = "bag_of_last_year", .TransactionId = "on the tablet", .Rewards = {{7, 2}}}};
    disk.Store.PendingPurchases.push_back({"looks_of_last_year", {{8, 3}}}); // old versions saved no coupon
    Run updated(disk);
    updated.Shop->Bought({"late", "gems_of_last_year"});
    updated.Shop->Bought({"late, with a coupon", "looks_of_last_year_discount"});
    CHECK(updated.Now.Amounts[SpecialItemIds::GemsItemID] == 60 + 60);
    CHECK(updated.Now.Amounts[7] == 2);
    CHECK(updated.Now.Amounts[8] == 3);
}

TEST_CASE_FIXTURE(Shopping,
                  "a payment from another device waits for the cloud to say what was picked, but only for a day") {
    const char* product = "pick_treats_1";
    const std::vector<ItemRewardData> picked{{122, 1}, {70, 2}};
    enum { Picked, GrantedThere, NoAnswer, NoAnswerInOneLongRun };
    for (auto answer : {Picked, GrantedThere, NoAnswer, NoAnswerInOneLongRun}) {
        CAPTURE(int(answer));
        WriteFile(Path / "shop.json", ToJson(LocalShop::Journal{1, {{"late", product}}}));
        Belongings disk;
        for (int start = 0; start < 2; ++start) {
            Run run(disk, false);
            run.SaveNow().Forget();
            RunFrames(30);
            CHECK(disk.Gifts == 0);
            if (start == 0) Pass(-365 * 86'400); // the clock was a year ahead
        }
        if (answer == NoAnswer) Pass(86'400);
        Run run(disk, false);
        if (answer == Picked) run.Now.Store.PendingPurchases = {{product, picked}};
        if (answer == GrantedThere)
            run.Now.Store.OwedPurchases = {{.ProductId = product, .TransactionId = "late", .Rewards = picked}};
        if (answer == NoAnswerInOneLongRun) {
            Pass(86'400);
            RunFrames(3600);
        }
        if (answer == Picked || answer == GrantedThere) {
            run.HasCloudAnswered = true;
            run.CloudMerged();
            CHECK(run.Now.Amounts == std::map<int32_t, int32_t>{{122, 1}, {70, 2}});
        }
        RunFrames(30);
        CHECK(disk.Gifts > 0);
        CHECK(run.Shop->Books().Confirmed.size() == 1);
        run.Purchases->SavePart(run.Now.Parts);
        CHECK(!run.Now.Parts[WaitingPayments::SavedAs].contains("late")); // nothing waits any more
    }
}

TEST_CASE_FIXTURE(Shopping, "when the shop has given up waiting for a payment, the next choice counts") {
    Belongings disk;
    for (int32_t thing : {70, 71}) {
        std::filesystem::remove(Path / "shop.json");
        std::filesystem::remove(Path / "shop.json.previous");
        Run run(disk);
        run.Listen(run.Shop->Asking, [&](const ShopProduct&) { run.Shop->Reply(LocalShop::Answer::PaysLater); });
        REQUIRE(run.Purchases->Buy("pick_treats_1", {{thing, 1}}));
        RunFrames(90);
    }
    Run later(disk);
    CHECK(later.Now.Amounts == std::map<int32_t, int32_t>{{71, 1}});
}

TEST_CASE_FIXTURE(Shopping, "players who know no things yet are only offered currencies, and a full goody bag") {
    for (int i = 0; i < 20; ++i) {
        Belongings nothing;
        Run run(nothing);
        auto specials = Inject<TodaysSpecials>()->Specials();
        CHECK(!specials.empty());
        for (auto& special : specials) CHECK(special.Setting.Items.empty());
        CHECK(ThingsIn("goody_joker") == 6);
    }
}

TEST_CASE_FIXTURE(Shopping, "a coupon makes only one purchase cheaper, even if the payment takes days") {
    Belongings disk;
    Run run(disk);
    auto& store = *Inject<StoreDataProvider>();
    REQUIRE(store.ActivateRvDiscountOffer(*store.PossibleRvDiscountOffer()));
    std::vector<std::string> asked;
    run.Listen(run.Shop->Asking, [&](const ShopProduct& product) {
        asked.push_back(product.Id);
        run.Shop->Reply(LocalShop::Answer::PaysLater);
    });
    for (auto* product : {"gems_pouch", "gems_pouch" /* refused */, "gems_casket"}) {
        run.Purchases->Buy(product, {});
        RunFrames(90);
    }
    CHECK(asked == std::vector<std::string>{"gems_pouch_discount", "gems_casket"});
}

TEST_CASE_FIXTURE(Shopping,
                  "purchases in a game that this one replaced are granted once, and not reported as new income") {
    Belongings disk;
    disk.Store.OwedPurchases = {{.ProductId = "gems_handful", .TransactionId = "on the tablet"},
                                {.ProductId = "gems_pouch", .TransactionId = "as chosen", .Rewards = {{7, 2}}},
                                {.ProductId = "pick_treats_1", .TransactionId = "chosen here, paid there"}};
    disk.Store.PendingPurchases = {{"pick_treats_1", {{8, 1}}}};
    for (int start = 0; start < 2; ++start) {
        Run run(disk);
        RunFrames(90);
        CHECK(run.Now.Amounts == std::map<int32_t, int32_t>{{SpecialItemIds::GemsItemID, 60}, {7, 2}, {8, 1}});
        CHECK(run.Now.Store.OwedPurchases.empty());
        CHECK(run.Now.Store.StorePurchaseHistory.TotalPurchased == 3);
        CHECK(run.Reports == 0);
    }
}
