/*
 * Draws a wedge, pays its reward and records the spin. On turns the wedges into rewards in wedge
 * order, and Spin picks the winner's from that list. A real spin changes the player's data first
 * and then saves it, so the save comes after both the reward and the spin.
 */
#include "Domains/SpinWheel/SpinWheelPrizes.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "SpinWheelPrizes";

std::string SpinWheelPrizes::SourceOf(SpinWheelType type) {
    return std::string(EnumTableOf<SpinWheelType>().ByValue(int(type))->Name) + "_wheel";
}

std::vector<ItemRewardData> SpinWheelPrizes::On(SpinWheelType type) const {
    std::vector<ItemRewardData> rewards;
    for (auto& wedge : _wheels->GetWedgesForWheel(type)) {
        auto found = _rewards->GenerateRewardsListFor(wedge.Rewards());
        if (!found.empty() && _items->GetItem(found.front().ItemId)) rewards.push_back(found.front());
    }
    // One wedge without an existing reward leaves seven and empties the whole list, since a gap
    // would shift the later rewards to wrong wedges.
    if (rewards.size() == WedgeCount) return rewards;
    LogError(SourceOf(type) + " needs eight wedges with rewards that exist. Check SpinWheelsNew.csv", LogTag);
    return {};
}

std::optional<SpinWheelPrize> SpinWheelPrizes::Spin(SpinWheelType type, bool isFake) {
    auto wedge = _wheels->GetRandomWedgeForWheel(type);
    if (!wedge) return LogError("No wedge can win: all weights in SpinWheelsNew.csv are 0", LogTag), std::nullopt;
    SpinWheelPrize prize{wedge->WedgeId, On(type).at(size_t(wedge->WedgeId - 1))};
    LogGameEvent("gs_claimed", {{"gs_id", int32_t(type)}, {"wedge_id", prize.WedgeId}});
    if (isFake) return prize;
    _saver->ChangeUnplayed([&] { _rewards->CollectReward(prize.Reward, {}, SourceOf(type), RewardPart::DataOnly); });
    // Other wheels leave the last spin alone, so they don't move the next earned wheel.
    if (type == SpinWheelType::Ftue || type == SpinWheelType::Episodes)
        _playerBehavior->History().LastCompletedSpinEpisodeId = _episode->CurrentEpisodeId();
    _playerProgress->SaveProgress(SavePriority::High, "Wheel spun");
    return prize;
}
