// What a regular player buys in the shop: free things, things that clients want, and with many coins a goody bag.
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/TaskRequirementProgressState.h"
#include "Domains/Player/Play/RegularPlayer.h"
#include "Domains/Store/ItemsStore.h"
#include "engine/scene/ScrollView.h"
#include "tools/play/Seen.h"

namespace {

bool IsWanted(const ItemConfig& item) {
    Inject<ITasksDataProvider> tasks;
    if (Inject<IGiftsDataProvider>()->HasGift(item.ID)) return false;
    return std::ranges::any_of(tasks->GetCurrentEpisodeTasksProgressStates(), [&](auto& task) {
        return !task.IsCompleted && std::ranges::count(task.NeededItemIds, item.ID);
    });
}

bool CanPay(const StoreDealSettings& deal) {
    Inject<ICurrencyDataProvider> purse;
    if (deal.PurchaseType == "COINS") return purse->CanUseCurrency(CurrencyType::Coins, deal.CoinCost.value_or(0));
    return deal.PurchaseType == "GEMS" && purse->CanUseCurrency(CurrencyType::Gems, deal.GemCost.value_or(0));
}

void AddWishes(std::vector<std::string>& wishes, const std::string& section, ItemsStore& shelf) {
    for (auto& deal : shelf.Deals())
        if (!deal.IsSoldOut() &&
            (deal.Setting.PurchaseType == "FREE" || (IsWanted(*deal.Item) && CanPay(deal.Setting))))
            wishes.push_back(section + "/row/slot" + std::to_string(deal.Slot + 1) + "/onSale/buy");
}

std::vector<std::string> Wishes() { // buttons
    static constexpr uint32_t ManyCoins = 1500;
    std::vector<std::string> wishes;
    AddWishes(wishes, "dailyDeals", *Inject<DailyDeals>());
    AddWishes(wishes, "sampleSale", *Inject<SampleStore>());
    if (Inject<ICurrencyDataProvider>()->GetCurrencyAmount(CurrencyType::Coins) >= ManyCoins)
        wishes.push_back("goodyBags/row/bow/price");
    return wishes;
}

bool LooksFurther(MachineHand& hand) {
    auto page = FindSeen("store/scroll");
    if (!page || page->What->Get<ScrollView>()->Part() > 0.99f) return false;
    hand.Drag({0, -1.5f}, {0, 1.5f}, 0.5f);
    return true;
}

MachineSkill shops(MachineTurn::Popup, [](MachineHand& hand) {
    auto top = Inject<IPopupManager>()->CurrentPresentedPopup();
    if (!RegularPlayer::Playing()) return false;
    if (top == PopupType::GoodyBagItem) return hand.TapOn("goodyBag/collect");
    if (top != PopupType::Store) return false;
    auto wishes = Wishes();
    for (auto& wish : wishes)
        if (hand.TapOn(wish)) return true;
    return (!wishes.empty() && LooksFurther(hand)) || hand.TapOn("store/close");
});

} // namespace
