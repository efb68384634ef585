#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/Tests/TestClock.h"
#include "Domains/Core/TimerService.h"
#include "Domains/Items/ItemsDataProvider.h"
#include "Domains/Items/Tests/Studio.h"
#include "Domains/Store/Offers/OfferDataProvider.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Tests/Helpers.h"

namespace {

constexpr double Day = TimeUtils::SecondsInADay;
constexpr int32_t StarterSet = 1, AfterShow = 3, Treats = 1;

// The offers of the real sheet, for a player whom the tests control.
struct OfferRules : TestClock, Service, IItemsRewardsController, IPlayerSaveManager, INoAdsDataProvider {
    std::vector<std::filesystem::path> Before = ContentFolders::Set({OTTILIE_SOURCE "/content"});
    StoreSaveData Saved;
    Neighbours Beside;
    Services Scope;
    PersonalOfferDataProvider* Personal = nullptr;
    PapOfferDataProvider* Picks = nullptr;

    OfferRules() {
        Scope.Offer<IItemsRewardsController, IPlayerSaveManager, INoAdsDataProvider>(*this);
        Scope.Offer<ICurrencyDataProvider, IWardrobeConfiguration>(Beside);
        Scope.Add<ItemsDataProvider, IItemsDataProvider>();
        Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
        Scope.Add<TimerService, ITimerService, ITimerFactory>();
        auto& store = Scope.Add<StoreDataProvider>();
        Personal = &Scope.Add<PersonalOfferDataProvider>();
        Picks = &Scope.Add<PapOfferDataProvider>();
        Scope.Start();
        store.LoadLocalData();
        store.LoadSavedData(Saved);
        Personal->LoadSavedData(Saved);
        Picks->LoadSavedData(Saved);
    }
    ~OfferRules() {
        Scope.Dispose();
        ContentFolders::Set(Before);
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
    std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const override {
        return rewards;
    }
    void SetNoAdsPurchased(double) override {}
    void CollectCurrencyReward(CurrencyType, int32_t, Vec2, const std::string&, RewardPart) override {}
    void CollectReward(const ItemConfigAmount&, Vec2, const std::string&, RewardPart) override {}
    void CollectReward(const ItemRewardData&, Vec2, const std::string&, RewardPart, const std::string&,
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
    Inject<StoreDataProvider>()->LoadSavedData(Saved);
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
