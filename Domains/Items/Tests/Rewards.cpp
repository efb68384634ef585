#include "Domains/Data/Challenge/Configs/DailyChallengeConfiguration.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/SpinWheel/Configs/SpinWheelConfiguration.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Items/ItemsRewardController.h"
#include "Domains/Items/Tests/Studio.h"
#include "Domains/Mediation/Tests/ClosedMediation.h"

namespace {
// Records what a reward does.
struct RewardRules : BoardRules, IUserBalanceService, INoAdsDataProvider {
    struct Ads : ClosedMediation {
        explicit Ads(std::string& done) : Done(done) {}
        void DestroyBanners() override { Done += "no banners, "; }
        std::string& Done;
    };
    Services Later;
    IItemsRewardsController& Rewards = Later.Add<ItemsRewardController, IItemsRewardsController>();
    Owner Me;
    std::string Done;
    std::string Reasons; // what statistics learn about the last change of a balance

    RewardRules() {
        Later.Offer<IUserBalanceService, INoAdsDataProvider>(*this);
        Later.Add<Ads, IMediationManager, IMediationBannerController>(Done);
        Later.Start();
        ItemObserver::AddListener<ItemEvent::ItemGiftAdded>(
            &Me, [this](int32_t id) { Done += "gift " + std::to_string(id) + ", "; });
        UiEventsObserver::AddListener<UIEvents::UiCollectionUpdate>(&Me, [this](const CurrencyUiCollectionData& data) {
            Done += "coins fly " + std::to_string(data.Amount) + ", ";
        });
        UiEventsObserver::AddListener<UIEvents::UiGiftUpdate>(
            &Me, [this](const UiGiftItemUpdateData& data) { Done += std::to_string(data.Amount) + " fly, "; });
    }
    void UpdateCurrency(CurrencyType, int32_t delta, bool waits,
                        const std::vector<AnalyticsParameter>& reasons) override {
        Done += (waits ? "paid later " : "paid ") + std::to_string(delta) + ", ";
        Reasons.clear();
        for (auto& reason : reasons) Reasons += reason.Name + "=" + ToText(reason.Value) + " ";
    }
    void SetNoAdsPurchased(double hours) override { Done += "no ads " + std::to_string(int(hours)) + ", "; }
    std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const override {
        return rewards;
    }
};
} // namespace

TEST_CASE_FIXTURE(RewardRules, "a description of rewards becomes a list") {
    using enum ItemCollectionGroupType;
    ItemRewards rewards;
    rewards.Item = {1401, 2};
    rewards.TypeRanks = {{CaseItems, 4, 1}, {Boosters, 1, 3}, {Boosters, 2, 1}};
    rewards.CollectionRanks = {{ItemCollectionType::Pants, 2, 1}, {ItemCollectionType::Pants, 20, 1}};
    rewards.Coins = 0;
    rewards.NoAdsHours = 24;
    std::vector<ItemRewardData> list = {{1401, 2}, {2301, 3}, {1502, 1}, {9, 0, true}, {-20, 24}};
    CHECK(Rewards.GenerateRewardsListFor(rewards) == list);
    Items.AddToDiscovered(Items.GetItem(1401)); // now cases for clothes are allowed
    list.insert(list.begin() + 1, {1304, 1});
    CHECK(Rewards.GenerateRewardsListFor(rewards) == list);

    ChallengeConfig chest{.Spins = 2, .ItemRewards = {{CaseItems, 4, 1}}};
    CHECK(Rewards.GenerateRewardsListFor(chest.Rewards()) == std::vector<ItemRewardData>{{1304, 1}});
    SpinWheelWedgeConfig wedge{.Gems = 5, .ItemReward = ItemIdAmount{1401, 3}};
    CHECK(Rewards.GenerateRewardsListFor(wedge.Rewards()) == std::vector<ItemRewardData>{{1401, 3}, {14, 5, true}});
}

TEST_CASE_FIXTURE(RewardRules, "rewards go to the balance or the gifts, and fly to a place where players see them") {
    struct Row {
        ItemRewardData Reward;
        RewardPart Part;
        const char* Done;
    };
    using enum RewardPart;
    const Row rows[] = {{{1401, 2}, DataAndView, "gift 1401, gift 1401, 2 fly, "},
                        {{1401, 2}, DataOnly, "gift 1401, gift 1401, "},
                        {{1401, 1}, ViewOnly, "1 fly, "},
                        {{303, 50, true}, DataAndView, "paid later 50, coins fly 50, "},
                        {{303, 1}, DataOnly, "gift 303, "}, // coins as an item for the board
                        {{SpecialItemIds::GemsItemID, 5, true}, DataOnly, "paid later 5, "}, // not in this catalogue
                        {{9999, 2}, DataAndView, "gift 9999, gift 9999, complete, "}, // until the sheet has it again
                        {{-21, 1}, DataAndView, ""},
                        {{-20, 24}, DataAndView, "no ads 24, no banners, complete, "}};
    for (auto& row : rows) {
        Done.clear();
        Rewards.CollectReward(row.Reward, {}, "test", row.Part, "", [this] { Done += "complete, "; });
        CHECK(Done == row.Done);
    }

    Done.clear();
    Rewards.CollectReward(ItemConfigAmount{Items.GetItem(303), 5, true}, {}, "test"); // pays the item's value
    Rewards.CollectCurrencyReward(CurrencyType::Coins, 0, {}, "test");
    CHECK(Done == "paid later 30, coins fly 30, ");
    CHECK(Reasons == "sc_source=test ");
    Rewards.CollectCurrencyReward(CurrencyType::Coins, 1, {}, {"iap_reward", "purchase_bundle"});
    CHECK(Reasons == "action_name=purchase_bundle sc_source=iap_reward ");
    Done.clear();
    Rewards.CollectReward(ItemConfigAmount{Items.GetItem(2301), 1, true}, {}, "test"); // a booster isn't a currency
    CHECK(Done == "gift 2301, 1 fly, ");
}
