#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/Tests/TestClock.h"
#include "Domains/Core/TimerService.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Items/ItemsDataProvider.h"
#include "Domains/Items/Tests/Studio.h"
#include "Domains/Store/GoodyBags.h"
#include "Domains/Store/ItemsStore.h"
#include "Domains/Store/NoAdsDataProvider.h"
#include "Domains/Store/Offers/OfferDataProvider.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Tests/Helpers.h"

namespace {

constexpr double Day = TimeUtils::SecondsInADay;
constexpr int32_t StarterSet = 1, AfterShow = 3, Treats = 1;

// The offers of the real sheet, for a new player who sees no ads and whom the tests control.
struct OfferRules : TestClock,
                    Service,
                    IItemsRewardsController,
                    IPlayerSaveManager,
                    IPlayersAds,
                    IMediationConfiguration {
    std::vector<std::filesystem::path> Before = ContentFolders::Set({OTTILIE_SOURCE "/content"});
    StoreSaveData Saved;
    BoardSaveData Board;
    Neighbours Beside;
    Services Scope;
    StoreDataProvider* Store = nullptr;
    PersonalOfferDataProvider* Personal = nullptr;
    PapOfferDataProvider* Picks = nullptr;

    OfferRules() {
        Scope.Offer<IItemsRewardsController, IPlayerSaveManager, IPlayersAds, IMediationConfiguration>(*this);
        Scope.Offer<ICurrencyDataProvider, IWardrobeConfiguration>(Beside);
        auto& items = Scope.Add<ItemsDataProvider, IItemsDataProvider>();
        Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
        Scope.Add<TimerService, ITimerService, ITimerFactory>();
        Store = &Scope.Add<StoreDataProvider>();
        auto& noAds = Scope.Add<NoAdsDataProvider, INoAdsDataProvider>();
        Personal = &Scope.Add<PersonalOfferDataProvider>();
        Picks = &Scope.Add<PapOfferDataProvider>();
        Scope.Start();
        items.Init(ReadSheet<ItemConfigurationParser>());
        items.LoadSavedData(Board);
        Store->LoadLocalData();
        Store->LoadSavedData(Saved);
        noAds.LoadSavedData(Saved);
        Personal->LoadSavedData(Saved);
        Picks->LoadSavedData(Saved);
    }
    ~OfferRules() {
        Scope.Dispose();
        ContentFolders::Set(Before);
    }
    void Visit(StoreConfiguration sheet) { // the player's next start, after a designer has changed the sheet
        Store->Unload();
        Store->Load(std::move(sheet));
        Store->LoadSavedData(Saved);
        Personal->LoadSavedData(Saved);
    }
    int32_t Size(BaseOfferDataProvider& offers, int32_t id) { // 0: the offer isn't for this player
        auto* record = offers.Renew(id);
        return record ? record->OptionId : 0;
    }
    void Buy(BaseOfferDataProvider& offers, int32_t id) { offers.MarkOfferAsPurchased({id, Size(offers, id)}); }

    std::vector<ItemRewardData> GenerateRewardsListFor(const ItemRewards& rewards) const override {
        std::vector<ItemRewardData> list;
        static int32_t drawn = 100; // a different thing each time
        for (auto& thing : rewards.TypeRanks) list.push_back({++drawn, thing.Amount});
        if (rewards.Coins) list.push_back({SpecialItemIds::CoinsItemID, *rewards.Coins, true});
        return list;
    }
    bool SeesAds() const override { return false; }
    bool HasVideos() const override { return false; }
    const ::MediationConfiguration& MediationConfiguration() const override {
        static const ::MediationConfiguration none;
        return none;
    }
    void CollectCurrencyReward(CurrencyType, int32_t, Vec2, const RewardSource&, RewardPart) override {}
    void CollectReward(const ItemConfigAmount&, Vec2, const RewardSource&, RewardPart) override {}
    void CollectReward(const ItemRewardData&, Vec2, const RewardSource&, RewardPart, const std::string&,
                       std::function<void()>) override {}
    void HandleNoAdsReward(Vec2, int32_t, RewardPart, const std::string&, std::function<void()>) override {}
    void SaveProgress(SavePriority, const std::string&, bool) override {}
    void ToggleSaveLock(bool) override {}
    bool IsSaveLocked() const override { return false; }
};

} // namespace

TEST_CASE_FIXTURE(OfferRules,
                  "the starter set goes through its sizes until one is bought, and then the next offer opens") {
    CHECK(Size(*Personal, AfterShow) == 0);
    for (int32_t size : {1, 2, 3, 1}) {
        CHECK(Size(*Personal, StarterSet) == size);
        CHECK(Size(*Personal, StarterSet) == size); // asking doesn't change the size
        Pass(7 * Day);
    }
    Buy(*Personal, StarterSet);
    Pass(8 * Day);
    CHECK(Size(*Personal, StarterSet) == 0);
    CHECK(Size(*Personal, AfterShow) == 1);
}

TEST_CASE_FIXTURE(OfferRules, "an offer grows with each purchase, and a week without one takes one step back") {
    Buy(*Personal, StarterSet);
    for (int32_t size : {1, 2, 3, 3}) {
        CHECK(Size(*Personal, AfterShow) == size);
        Buy(*Personal, AfterShow);
    }
    Pass(1);
    CHECK(Size(*Personal, AfterShow) == 3);
    Personal->Renew(AfterShow)->LastTriggerTimestamp = Now;
    Pass(30 * Day); // even after a month away, the offer only takes one step back
    CHECK(Size(*Personal, AfterShow) == 2);
    CHECK(Personal->Renew(AfterShow)->EndTimestamp == Now + 7 * int64_t(Day) * 1000);
    CHECK(Personal->Renew(AfterShow)->LastTriggerTimestamp > 0); // "once a day" applies to all sizes together
    Personal->MarkOfferAsPurchased({AfterShow, 1});              // a late payment for another size
    CHECK(Size(*Personal, AfterShow) == 2);
}

TEST_CASE_FIXTURE(OfferRules, "an offer that began while the clock was a year ahead ends within its week") {
    Pass(365 * Day);
    Personal->Renew(StarterSet);
    Pass(-365 * Day);
    Store->LoadSavedData(Saved);
    Pass(7 * Day);
    CHECK(Size(*Personal, StarterSet) == 2);
}

TEST_CASE_FIXTURE(OfferRules, "the things to pick from stay until three are bought") {
    auto things = [&] {
        return Picks->GetRewardsListFrom(*Picks->GetOfferOptionSetting({Treats, Size(*Picks, Treats)}), {});
    };
    auto first = things();
    CHECK(first == things());
    Buy(*Picks, Treats);
    CHECK(first != things());
    CHECK(Picks->GetRewardsOf("pick_treats_1")->size() == 3);
    CHECK(!Picks->GetRewardsOf("starter_set_1"));
}

TEST_CASE_FIXTURE(OfferRules, "only offers that were seen and are still for sale have a reminder") {
    auto* record = Picks->Renew(Treats);
    CHECK(Picks->GetActiveTriggeredOffers().empty());
    record->LastTriggerCount = 1;
    record->LastTriggerTimestamp = Now;
    CHECK(Picks->GetActiveTriggeredOffers() == std::vector<OfferOption>{{Treats, 1}});
    Pass(8 * Day);
    CHECK(Picks->GetActiveTriggeredOffers().empty());
}

TEST_CASE_FIXTURE(OfferRules, "an offer with several triggers runs while one of them is on") {
    auto sheet = Store->Config();
    auto& offers = sheet.PersonalOffersConfiguration.PersonalOffersSettings;
    offers.push_back(offers[0]);
    offers[0].IsActive = false;
    offers.back().TriggerType = OfferTriggerType::OutOfEnergy;
    Visit(sheet);
    CHECK(Size(*Personal, StarterSet) == 1);
    CHECK(Personal->GetOfferConfig(StarterSet)->TriggerType == OfferTriggerType::OutOfEnergy);
}

TEST_CASE_FIXTURE(OfferRules, "players who see no ads get a thing in place of hours without ads, even an unknown one") {
    auto sheet = Store->Config();
    sheet.NoAdsSubstituteSettings = {{.NoAdsHours = 72, .ItemType = ItemCollectionGroupType::RegularItems, .Rank = 8}};
    Visit(sheet);
    auto rewards = Inject<INoAdsDataProvider>()->InvalidateRewardsWithNoAdsState({{SpecialItemIds::NoAdsItemID, 72}});
    REQUIRE(rewards.size() == 1);
    CHECK(rewards[0].ItemId > 0);
}

TEST_CASE_FIXTURE(OfferRules, "the next coupon replaces one that was used or has ended") {
    auto sheet = Store->Config();
    auto next = [&](auto... active) { // the coupon that the player can earn after a visit
        sheet.RvDiscountOffers.OfferSettings.clear();
        for (int32_t id = 0; bool isActive : std::initializer_list<bool>{active...})
            sheet.RvDiscountOffers.OfferSettings.push_back(
                {.OfferId = ++id, .OfferName = std::to_string(id), .Active = isActive});
        Visit(sheet);
        auto* coupon = Store->PossibleRvDiscountOffer();
        return coupon ? coupon->OfferId : 0;
    };
    CHECK(next(true, true) == 1);
    CHECK(next(false, true) == 2);
    Store->ConsumeRvDiscountOffer(*Store->PossibleRvDiscountOffer());
    CHECK(next(false, true) == 0);
    CHECK(next() == 0); // without coupons, the game forgets which ones were used
    CHECK(next(false, true) == 2);
}

TEST_CASE_FIXTURE(OfferRules, "players keep a running coupon when the sheet switches it off") {
    auto sheet = Store->Config();
    auto& coupons = sheet.RvDiscountOffers.OfferSettings;
    REQUIRE(Store->ActivateRvDiscountOffer(*Store->PossibleRvDiscountOffer()));
    for (auto& coupon : coupons) coupon.Active = false;
    Visit(sheet);
    REQUIRE(Store->ActiveRvDiscountOffer());
    CHECK(Store->GetPurchasableProduct("gems_pouch_discount"));
    coupons[1].Active = true;
    SUBCASE("until they have used it") { Store->ConsumeRvDiscountOffer(*Store->ActiveRvDiscountOffer()); }
    SUBCASE("until its time is over") { Pass(coupons[0].DurationMinutes * 60); }
    Visit(sheet);
    CHECK(!Store->ActiveRvDiscountOffer());
    REQUIRE(Store->PossibleRvDiscountOffer());
    CHECK(Store->PossibleRvDiscountOffer()->OfferName == coupons[1].OfferName);
}

TEST_CASE_FIXTURE(OfferRules,
                  "the shelf always holds three deals, all of them new ones after a video, and none without end") {
    struct : Service, IUserBalanceService, IPlayerStateSaver {
        void UpdateCurrency(CurrencyType, int32_t, bool, const std::vector<AnalyticsParameter>&) override {}
        bool SaveProgress(bool) override { return true; }
        Task<bool> SaveNow() override { co_return true; }
        void ChangeUnplayed(const std::function<void()>& change) override { change(); }
    } player;
    Services shop;
    shop.Offer<IUserBalanceService, IPlayerStateSaver>(player);
    shop.Add<GoodyBags, IStoreDataProvider>();
    shop.Add<StoreContents>();
    shop.Add<StoreCashier>();
    auto& shelf = shop.Add<DailyDeals>();
    shop.Start();
    for (int video = 0; video < 50; ++video) {
        auto before = shelf.Deals();
        CHECK(before.size() == 3);
        shelf.Replace();
        for (auto& deal : shelf.Deals()) CHECK(!std::ranges::count(before, deal.Item, &ItemDeal::Item));
    }
    CHECK(ItemDeal{.Setting = {.DailyCapCount = 0}, .TimesBought = 1}.IsSoldOut());
}

TEST_CASE_FIXTURE(TestClock, "an offer opens at its own moments only") {
    using enum OfferTriggerType;
    using Frequency = OfferTriggerFrequencyType;
    struct Case {
        OfferTriggerType Type;
        std::optional<int32_t> First;
        Frequency Often;
        std::optional<int32_t> Every;
        std::vector<int32_t> Moments; // episodes, sketches, or the episode in which something runs out
        std::string Comes;
    };
    const Case cases[] = {{EpisodeStart, 5, Frequency::EveryXEpisodes, 3, {4, 5, 6, 7, 8, 9, 10, 11}, "-x--x--x"},
                          {EpisodeStart, 5, Frequency::EveryXEpisodes, 0, {5, 6, 7}, "x--"},
                          {EpisodeStart, {}, Frequency::EveryXEpisodes, 3, {3, 6}, "--"},
                          {EpisodeStart, 5, Frequency::OnceLifetime, {}, {4, 5, 5, 6}, "-x--"},
                          {EpisodeStart, 5, Frequency::EveryXOutOf, 1, {5}, "-"},
                          {OutOfCoins, 5, Frequency::EveryXOutOf, 3, {4, 5, 5, 5, 6, 6, 6}, "---x--x"},
                          {OutOfGems, 5, Frequency::OnceDaily, {}, {4, 5, 5}, "-x-"},
                          {OutOfGems, {}, Frequency::OnceLifetime, {}, {1, 2}, "x-"},
                          {SketchBought, 7, Frequency::EveryXSketches, 3, {6, 7, 8, 9, 10, 11, 12}, "-x-x--x"},
                          {SketchBought, 7, Frequency::EveryXSketches, 3, {8, 9}, "--"}, // the player skipped sketch 7
                          {SketchBought, 7, Frequency::OnceLifetime, {}, {6, 7, 8}, "-x-"},
                          {StoreClosed, {}, Frequency::EveryTime, {}, {1, 1}, "xx"},
                          {OutOfSketches, {}, Frequency::OnceDaily, {}, {1}, "-"}};
    for (auto& test : cases) {
        OfferConfig offer{.TriggerType = test.Type,
                          .TriggerId = test.First,
                          .TriggerFrequency = test.Often,
                          .TriggerFrequencyValue = test.Every};
        OfferSaveData saved;
        std::string comes;
        for (int32_t moment : test.Moments) {
            bool isFirstHis = test.First && std::ranges::count(test.Moments, *test.First) && moment >= *test.First;
            bool isHere = OfferTrigger{test.Type, moment, moment, isFirstHis}.Brings(offer, saved);
            if (isHere) saved.LastTriggerTimestamp = Now;
            comes += isHere ? 'x' : '-';
        }
        CAPTURE(int(test.Type));
        CAPTURE(int(test.Often));
        CHECK(comes == test.Comes);
    }
    OfferConfig daily{.TriggerType = OutOfGems, .TriggerFrequency = Frequency::OnceDaily};
    OfferSaveData saved{.LastTriggerTimestamp = Now};
    Pass(15 * 3600 - 1);
    CHECK(!OfferTrigger{OutOfGems}.Brings(daily, saved));
    Pass(1); // midnight
    CHECK(OfferTrigger{OutOfGems}.Brings(daily, saved));
}
