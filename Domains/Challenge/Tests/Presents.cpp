#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

namespace {

// The value of presents. Things count as the number of first-rank things that they are made of.
struct Worth {
    double Coins = 0, Gems = 0, Energy = 0, Things = 0;
    Worth operator+(const Worth& b) const {
        return {Coins + b.Coins, Gems + b.Gems, Energy + b.Energy, Things + b.Things};
    }
    Worth operator*(double k) const { return {Coins * k, Gems * k, Energy * k, Things * k}; }
};

template <class Parser> auto Parsed() {
    SheetFaults faults;
    return Parser().ParseMultiDataSetConfiguration(OpenSheet(Parser::File), faults);
}

struct Player {
    double EnergyADay;
    double TasksDone, ChestsOpened; // the player's share of the challenge's tasks and chests
    double BatteryEnergy;           // the energy that the player saves during one small energy booster
};

class Presents {
public:
    explicit Presents(const Player& player) : _player(player) {}

    Worth CalendarADay() const {
        static constexpr size_t Days = 56;
        auto calendar = Parsed<DailyCalendarConfigurationParser>();
        auto& days = calendar.DailyCalendarSettings;
        Worth all;
        for (size_t day = 0; day < Days; ++day) {
            auto& today = days[day % days.size()];
            all = all + Money(today) + OfGroup(today.ItemType, today.ItemRank) +
                  OfGroup(today.D7ItemType, today.D7ItemRank);
            auto& prize = calendar.WeeklyCalendarSettings[(day / 7 + 3) % 4];
            if (day > 0 && day % 7 == 0) all = all + OfGroup(prize.ItemType, prize.ItemRank);
        }
        return all * (1. / Days);
    }
    Worth ChallengeADay() const {
        auto challenges = Parsed<DailyChallengeConfigurationParser>();
        Worth tasks, chests;
        for (auto& task : challenges.DailyChallengesOptions) tasks = tasks + Money(task) + OfAll(task.ItemRewards);
        for (auto& chest : challenges.DailyChallengesConfigs) chests = chests + OfAll(chest.ItemRewards);
        return (tasks * _player.TasksDone + chests * _player.ChestsOpened) *
               (1 / double(challenges.DailyChallengesConfigs.size()));
    }
    Worth WheelADay() const {
        static constexpr int32_t Release = 7, Episodes = 40;
        static constexpr double EnergyForThem = 15'650; // measured with the automatic player
        auto wheels = Parsed<SpinWheelConfigurationParser>();
        Worth all;
        for (int32_t episode = Release, last = 0; episode <= Episodes; ++episode) {
            auto next = NextWheel(wheels.EpisodeSpinConfigs, Release, episode, last);
            if (!next || episode < next->TriggerEpisodeId) continue;
            last = episode;
            for (auto& wedge : wheels.WheelConfigs) {
                if (wedge.WheelType != next->SpinWheelType) continue;
                auto weight = std::ranges::find(wheels.WedgeConfigs, wedge.WedgeId, &SpinWheelWedgeWeightConfig::Id);
                auto won = Money(wedge) + Worth{.Energy = double(wedge.Energy.value_or(0))};
                if (wedge.ItemReward) won = won + OfItem(wedge.ItemReward->ItemId) * wedge.ItemReward->Amount;
                all = all + won * (weight->Weight / 100.);
            }
        }
        return all * (_player.EnergyADay / EnergyForThem);
    }

private:
    template <class Setting> static Worth Money(const Setting& setting) {
        Worth money{double(setting.Coins.value_or(0)), double(setting.Gems.value_or(0))};
        if constexpr (std::is_same_v<Setting, ChallengeOptionSetting>) money.Energy = setting.Energy.value_or(0);
        return money;
    }
    Worth OfAll(const std::vector<ItemTypeRankAmount>& rewards) const {
        Worth all;
        for (auto& reward : rewards) all = all + OfGroup(reward.ItemCollectionGroupType, reward.Rank) * reward.Amount;
        return all;
    }
    Worth OfGroup(ItemCollectionGroupType group, int32_t rank) const {
        Worth all;
        double count = 0;
        for (auto* item : _all)
            if (item->ItemType == group && item->Rank == rank) all = all + OfItem(item->ID), ++count;
        return count > 0 ? all * (1 / count) : Worth{};
    }
    Worth OfItem(int32_t id) const {
        auto& item = **std::ranges::find(_all, id, &ItemConfig::ID);
        auto value = double(item.Value);
        switch (item.ItemCollectionType) {
        case ItemCollectionType::Coins: return {.Coins = value};
        case ItemCollectionType::Gems: return {.Gems = value};
        case ItemCollectionType::Energy: return {.Energy = value};
        default: break;
        }
        if (auto* bag = dynamic_cast<const GoodyBagItemConfig*>(&item)) return OfBag(*bag);
        if (auto* pack = dynamic_cast<const GiftPackItemConfig*>(&item)) return OfPack(*pack);
        if (auto* booster = dynamic_cast<const BoosterItemConfig*>(&item)) return OfBooster(*booster);
        return {.Things = std::exp2(item.Rank - 1)};
    }
    Worth OfPack(const GiftPackItemConfig& pack) const {
        Worth all;
        double weights = 0;
        for (auto& output : pack.CaseSpawnData) all = all + OfItem(output.ID) * output.Weight, weights += output.Weight;
        return all * (pack.ItemOutput / weights);
    }
    Worth OfBag(const GoodyBagItemConfig& bag) const {
        Worth all;
        double weights = 0;
        auto add = [&](const Worth& thing, double weight) { all = all + thing * weight, weights += weight; };
        for (auto* option : _bags.OptionsOf(bag.OfferId()))
            add(OfGroup(option->ItemType, option->ItemRank), option->OptionProbability);
        if (weights == 0) // the joker's bag has its own list of things
            for (auto& option : _bags.JokerGoodyBagInfoSettings) add(OfItem(option.ItemId), option.OptionProbability);
        return all * (bag.ItemOutput / weights);
    }
    Worth OfBooster(const BoosterItemConfig& booster) const {
        static constexpr double ThingsAMinute = 1 / 3.; // an early case gives a thing every three minutes
        switch (booster.ItemCollectionType) {
        case ItemCollectionType::CaseBoosters: return {.Things = double(booster.ItemOutput)};
        case ItemCollectionType::TimeSkipBoosters: return {.Things = booster.ItemOutput * ThingsAMinute};
        case ItemCollectionType::UnlimitedEnergyBooster: return {.Energy = _player.BatteryEnergy};
        default: return {};
        }
    }

    Player _player;
    ItemCollectionsConfiguration _items = Parsed<ItemConfigurationParser>();
    std::vector<const ItemConfig*> _all = _items.ItemConfigs();
    GoodyBagsConfiguration _bags = Parsed<StoreConfigurationParser>().GoodyBagsConfiguration;
};

void CheckWorth(const std::string& what, const Worth& worth, const Worth& planned) {
    for (auto [kind, is, should] : {std::tuple("coins", worth.Coins, planned.Coins),
                                    {"gems", worth.Gems, planned.Gems},
                                    {"energy", worth.Energy, planned.Energy},
                                    {"things", worth.Things, planned.Things}}) {
        INFO(what, ", ", kind, " a day. If the change is wanted, write the new value at the end of this file.");
        CHECK(is == doctest::Approx(should).epsilon(0.2));
    }
}

} // namespace

TEST_CASE("the daily presents have their planned value, with three visits a day and with six") {
    Presents casual({.EnergyADay = 290, .TasksDone = 0.95, .ChestsOpened = 0.87, .BatteryEnergy = 60});
    CheckWorth("calendar", casual.CalendarADay(), {88, 1.7, 8, 37});
    CheckWorth("challenge", casual.ChallengeADay(), {98, 0.6, 20, 36});
    CheckWorth("wheel", casual.WheelADay(), {19, 0.3, 5, 14});
    Presents keen({.EnergyADay = 560, .TasksDone = 1, .ChestsOpened = 1, .BatteryEnergy = 95});
    CheckWorth("calendar", keen.CalendarADay(), {88, 1.7, 9, 37});
    CheckWorth("challenge", keen.ChallengeADay(), {103, 0.7, 23, 41});
    CheckWorth("wheel", keen.WheelADay(), {37, 0.5, 12, 27});
}
