// How the machine plays the board. It keeps what the clients want, merges the rest, and taps cases for more.
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Player/Play/RegularPlayer.h"

namespace {

using Type = ItemCollectionType;

// The things on the board, and what the clients still want.
class Sight {
public:
    Sight() {
        if (!*this) return;
        for (auto& item : Board->GetItems())
            if (!item->IsBoxItem()) Items.push_back(item), ++_have[item->Id()];
        for (auto& task : Tasks->CurrentDepartmentTasks())
            if (Tasks->IsOpen(task))
                for (auto id : task.NeededItemIds) ++_wanted[id];
    }
    explicit operator bool() const { return Inject<IInputService>()->InputActive(); }

    int32_t Spare(int32_t id) const { return Count(_have, id) - Count(_wanted, id); }
    int32_t FreeCells() const { return Board->GridFreeCellsCount(); }
    uint32_t Energy() const { return Inject<ICurrencyDataProvider>()->GetCurrencyAmount(CurrencyType::Energy); }
    bool IsMoney(const BaseGridItem& item) const { return dynamic_cast<const CurrencyGridItem*>(&item) != nullptr; }

    // How many things of the first rank a collection still needs for all its orders. A thing of a higher rank can't
    // serve an order for a lower one.
    int32_t Missing(Type collection) const {
        std::map<int32_t, int32_t, std::greater<>> wanted, there; // by rank, the highest first: how many things
        for (auto& [id, count] : _wanted)
            if (auto* item = Catalogue->GetItem(id); item && item->ItemCollectionType == collection)
                wanted[item->Rank] += count;
        for (auto& item : Items)
            if (item->ConfigData().ItemCollectionType == collection) ++there[item->ConfigData().Rank];
        int32_t missing = 0;
        for (auto [wantedRank, count] : wanted) {
            int32_t open = count << (wantedRank - 1);
            for (auto& [rank, left] : there) {
                if (rank > wantedRank) continue;
                int32_t used = std::min(left, open >> (rank - 1));
                left -= used;
                open -= used << (rank - 1);
            }
            missing += open;
        }
        return missing;
    }
    int32_t WorthTapping(const SpawningGridItem& giver) const { // how useful a tap on it is for the clients
        int32_t worth = 0;
        for (auto& output : giver.ConfigData().CaseSpawnData)
            if (auto* item = Catalogue->GetItem(output.ID))
                worth += std::min(Missing(item->ItemCollectionType), 100) * output.Weight;
        return worth;
    }
    bool Touch(MachineHand& hand, const BaseGridItem& item, const BaseGridItem& target) const {
        if (!item.Interactable) return AwaitRest(hand, item);
        if (!target.Interactable) return AwaitRest(hand, target);
        hand.Drag(Place(item), Place(target), &item == &target ? 0.05f : 0.1f);
        return true;
    }
    bool AwaitRest(MachineHand& hand, const BaseGridItem& item) const { // waits while the item still moves
        static constexpr double Patience = 60;                          // game seconds
        static std::pair<const BaseGridItem*, double> awaited;
        static int touches = -1;
        static double asked = 0;
        double now = Clocks::Now(Clock::Game);
        // After a pause, this is another wait, even if the address is the same: a new item can have that of an old one.
        bool isNew = now - std::exchange(asked, now) > 1 || awaited.first != &item;
        if (isNew || std::exchange(touches, hand.Touches()) != hand.Touches()) awaited = {&item, now};
        if (now - awaited.second > Patience)
            throw PlayFault(item.ConfigData().ItemName + " at " + std::to_string(item.Coordinates.X) + "," +
                            std::to_string(item.Coordinates.Y) + " no longer takes touches");
        hand.Wait(0.1f);
        return true;
    }
    bool Tap(MachineHand& hand, const BaseGridItem& item) const { return Touch(hand, item, item); }

    Inject<IGridDataProvider> Board;
    Inject<IGridViewDataProvider> View;
    Inject<ITasksDataProvider> Tasks;
    Inject<IItemsDataProvider> Catalogue;
    std::vector<GridItemPtr> Items; // everything on the board except locked boxes

private:
    static int32_t Count(const std::map<int32_t, int32_t>& counts, int32_t id) {
        auto found = counts.find(id);
        return found == counts.end() ? 0 : found->second;
    }
    Vec2 Place(const BaseGridItem& item) const { return View->GetAdjustedWorldPosition(item.Coordinates); }

    std::map<int32_t, int32_t> _have, _wanted; // by item id: how many things
};

template <class F> void Skill(MachineTurn turn, F act) {
    MachineSkill(turn, [act](MachineHand& hand) {
        if (Services::All<IGridViewDataProvider>().empty()) return false; // the player is in the studio
        Sight sight;
        return sight && act(sight, hand);
    });
}

GridItemPtr Best(const std::vector<GridItemPtr>& items, const std::function<int32_t(const BaseGridItem&)>& worth) {
    GridItemPtr best;
    int32_t most = 0;
    for (auto& item : items)
        if (int32_t value = worth(*item); value > most) best = item, most = value;
    return best;
}

static constexpr int32_t EnoughRoom = 5; // free cells

// ---- things on the board

bool MergePairs(const Sight& sight, MachineHand& hand) {
    for (auto& item : sight.Items) {
        if (sight.Spare(item->Id()) < 2) continue;
        auto partners = sight.Board->GetItemsMergeableWith(item);
        if (!partners.empty()) return sight.Touch(hand, *item, *partners.front());
    }
    return false;
}

// Merging makes coins, gems and energy worth more. Collect them only if the room or the energy is needed.
bool CollectMoney(const Sight& sight, MachineHand& hand) {
    auto item = Best(sight.Items, [&](const BaseGridItem& money) {
        if (!sight.IsMoney(money)) return 0;
        bool isEnergy = money.ConfigData().ItemCollectionType == Type::Energy;
        bool now = money.IsAtMaxRank() || sight.FreeCells() < EnoughRoom || (isEnergy && sight.Energy() < 1);
        return now ? money.ConfigData().Rank : 0;
    });
    return item && sight.Tap(hand, *item);
}

bool UseBooster(const Sight& sight, MachineHand& hand) {
    auto find = [&](auto fits) {
        auto found = std::ranges::find_if(sight.Items, fits);
        return found == sight.Items.end() ? nullptr : *found;
    };
    auto emptyCase = find([&](auto& item) {
        auto* waiting = dynamic_cast<CaseGridItem*>(item.get());
        return waiting && waiting->IsEmpty() && sight.WorthTapping(*waiting) > 0;
    });
    auto growing = find([&](auto& item) {
        auto& config = item->ConfigData();
        return config.ItemType == ItemCollectionGroupType::RegularItems && config.Rank > 3 && !item->IsAtMaxRank() &&
               sight.Missing(config.ItemCollectionType) > 0 && sight.Spare(config.ID) > 0;
    });
    for (auto& item : sight.Items) {
        auto kind = item->ConfigData().ItemCollectionType;
        if (kind == Type::UnlimitedEnergyBooster || (kind == Type::TimeSkipBoosters && emptyCase))
            return sight.Tap(hand, *item);
        if (kind == Type::CaseBoosters && emptyCase) return sight.Touch(hand, *item, *emptyCase);
        if (kind == Type::ItemRankBooster && growing) return sight.Touch(hand, *item, *growing);
    }
    return false;
}

// ---- new things

bool TakeGift(const Sight& sight, MachineHand& hand) {
    static constexpr int32_t RoomToMerge = 3;
    return sight.FreeCells() > RoomToMerge && Inject<IGiftsDataProvider>()->AreAnyUnclaimedGifts() &&
           hand.TapOn("gifts/tile");
}

bool TapCase(const Sight& sight, MachineHand& hand) {
    if (sight.FreeCells() < 1) return false;
    auto giver = Best(sight.Items, [&](const BaseGridItem& item) {
        auto* full = dynamic_cast<const SpawningGridItem*>(&item);
        if (!full || full->AvailableSpawnCount() < 1 || full->SpawnsBlocked) return 0;
        if (!dynamic_cast<const CaseGridItem*>(full)) return INT32_MAX; // packs cost no energy and take up room
        return sight.Energy() < 1 ? 0 : sight.WorthTapping(*full);
    });
    return giver && sight.Tap(hand, *giver);
}

// While players still want to play, they also collect things for future clients, as long as there is enough room.
bool TapAnyCase(const Sight& sight, MachineHand& hand) {
    if (!RegularPlayer::Playing() || sight.FreeCells() <= EnoughRoom || sight.Energy() < 1) return false;
    auto giver = Best(sight.Items, [](const BaseGridItem& item) {
        auto* full = dynamic_cast<const CaseGridItem*>(&item);
        return full && !full->SpawnsBlocked ? full->AvailableSpawnCount() : 0;
    });
    return giver && sight.Tap(hand, *giver);
}

// Sells the cheapest thing, preferably one that helps no client.
bool MakeRoom(const Sight& sight, MachineHand& hand) {
    if (sight.FreeCells() > 0) return false;
    auto least = Best(sight.Items, [&](const BaseGridItem& item) {
        auto& config = item.ConfigData();
        bool isPlain = config.ItemType == ItemCollectionGroupType::RegularItems ||
                       config.ItemType == ItemCollectionGroupType::RareItems;
        bool isWanted = sight.Spare(config.ID) < 1 || item.TaskReadyStatus() != ItemTaskReadyStatus::NotReady;
        if (!isPlain || isWanted || config.SaleValue < 1) return 0;
        return 1000 - 10 * config.Rank + (sight.Missing(config.ItemCollectionType) > 0 ? 0 : 200);
    });
    if (!least) return false;
    return sight.Board->SelectedItem() == least ? hand.TapOn("sellButton") : sight.Tap(hand, *least);
}

// Energy and cases refill while the game is in the background. But first the machine taps an empty case, as people do.
bool PutAway(const Sight& sight, MachineHand& hand) {
    static constexpr float Hour = 3600;
    static constexpr int Taps = 2; // the first one selects
    static int tapped = 0;
    auto wanted = Best(sight.Items, [&](const BaseGridItem& item) {
        auto* waiting = dynamic_cast<const CaseGridItem*>(&item);
        return waiting && (waiting->IsEmpty() || sight.Energy() < 1) ? sight.WorthTapping(*waiting) : 0;
    });
    if (!wanted && sight.Energy() > 0) return false;
    if (wanted && tapped++ < Taps) return sight.Tap(hand, *wanted);
    tapped = 0;
    hand.PutAway(sight.Energy() < 1 ? 3 * Hour : Hour / 2);
    return true;
}

const bool learnt = [] {
    using enum MachineTurn;
    Skill(Gifts, TakeGift);
    Skill(Use, UseBooster);
    Skill(Merge, MergePairs);
    Skill(Collect, CollectMoney);
    Skill(Tap, TapCase);
    Skill(Room, MakeRoom);
    Skill(Room, TapAnyCase);
    Skill(Patience, PutAway);
    return true;
}();

} // namespace
