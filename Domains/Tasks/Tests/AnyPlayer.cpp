#include "Domains/Configuration/LocalValues.h"
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"
#include "Domains/Data/Currency/CurrencyUtils.h"
#include "Domains/Data/FTUE/Configs/FtueConfiguration.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/GameBoard/Tests/PlayedBoard.h"
#include "Domains/Tutorial/FtueDataProvider.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Tests/Helpers.h"
#include "platform/remote/LocalRemoteConfiguration.h"

namespace {
// The game's own items, tasks and first board.
struct Content {
    ItemCollectionsConfiguration Items;
    TasksConfiguration Tasks;
    FtueConfiguration Lessons;
    Content() {
        auto before = ContentFolders::Set({OTTILIE_SOURCE "/content"});
        LocalRemoteConfiguration remote(ReadLocalValues);
        remote.Start();
        ContentFolders::Set(before);
        using Utils = ConfigurationParsingUtils;
        Items = Utils::GetConfigurationObject<ItemCollectionsConfiguration>(remote);
        Tasks = Utils::GetConfigurationObject<TasksConfiguration>(remote);
        Lessons = Utils::GetConfigurationObject<FtueConfiguration>(remote);
    }
};

// The rules with the values that make the first episodes easier.
struct PlayedGame : GameRules {
    Services More;
    FtueDataProvider& Lessons = More.Add<FtueDataProvider, IFtueDataProvider, ICaseSettings, IEpisodeProgression>();
    PlayedTouches Finger{Tasks};
    explicit PlayedGame(const Content& content) {
        More.Start();
        Lessons.LoadConfiguration(content.Lessons);
        Items.Init(content.Items);
        Episodes.Load(content.Tasks);
    }
};

// Does anything that the rules allow, without a plan, and keeps count: how many there are of each thing on the board,
// in the wardrobe and among the gifts, and what each balance must be.
class AnyPlayer : Owner, IGiftsView {
public:
    AnyPlayer(const Content& content, uint32_t seed) : _content(content), _dice(seed) {
        SetUpBoard();
        Begin();
    }
    std::string Act(); // returns what went wrong, or an empty text
    int32_t Episode() const { return _game->Tasks.CurrentEpisodeId(); }
    std::string LastAction;

private:
    struct Action {
        const char* Name;
        int Weight;
        void (AnyPlayer::*Do)();
    };
    static const Action Actions[];

    void SetUpBoard();
    void Begin();
    void Restart(double secondsAway);
    std::map<Int2, std::string> Describe() const;

    void Merge();
    void RankUp();
    void Move();
    void Swap();
    void Tap();
    void UseBooster();
    void TakeGift();
    void Win();
    void Sell();
    void Split();
    void Store();
    void TakeOut();
    void TidyUp();
    void HandIn();
    void Wait();
    void SetClockBack();
    void FreeEnergy();
    void SaveAndLoad() { Restart(0); }
    void ComeBackLater() { Restart(_dice.Next(200'000)); }

    std::string CheckCells() const;
    std::string CheckCases() const;
    std::string CheckThings() const;
    std::string CheckBalances();

    void Pay(CurrencyType currency, int32_t delta) {
        _game->Bank.UpdateCurrency(currency, delta, false, {});
        _balances[currency] += delta;
    }
    GridItemPtr AnyItem() {
        auto items = _game->Board.GetItems();
        std::erase_if(items, [](auto& item) { return item->IsBoxItem(); });
        return items.empty() ? nullptr : items[size_t(_dice.Next(int(items.size())))];
    }
    std::optional<Int2> AnyFreeCell() {
        auto cells = _game->Board.GetEmptyCells();
        if (cells.empty()) return {};
        return cells[size_t(_dice.Next(int(cells.size())))];
    }
    void ShowGift(const ItemGiftData&) override {}
    void TriggerNoGifts() override {}
    void TriggerFullBoard() override {}
    void TriggerSpawnSound() override {}

    const Content& _content;
    Random _dice;
    std::unique_ptr<PlayedGame> _game = std::make_unique<PlayedGame>(_content);
    std::unique_ptr<TaskController> _tasks;
    std::map<int32_t, int64_t> _things;        // by item id: how many there must be
    std::map<CurrencyType, int64_t> _balances; // what they must be after all actions
    std::map<CurrencyType, int64_t> _journal;  // what they must be according to the events
    int64_t _mayRefill = 0;                    // energy that may have been refilled since
    std::string _fault;
};

const AnyPlayer::Action AnyPlayer::Actions[] = {
    {"merge", 30, &AnyPlayer::Merge},
    {"rank up", 1, &AnyPlayer::RankUp},
    {"move", 10, &AnyPlayer::Move},
    {"swap", 5, &AnyPlayer::Swap},
    {"tap", 40, &AnyPlayer::Tap},
    {"use a booster", 10, &AnyPlayer::UseBooster},
    {"take a gift", 8, &AnyPlayer::TakeGift},
    {"win", 5, &AnyPlayer::Win},
    {"sell", 12, &AnyPlayer::Sell},
    {"split", 3, &AnyPlayer::Split},
    {"store", 4, &AnyPlayer::Store},
    {"take out", 4, &AnyPlayer::TakeOut},
    {"tidy up", 2, &AnyPlayer::TidyUp},
    {"hand in", 5, &AnyPlayer::HandIn},
    {"wait", 8, &AnyPlayer::Wait},
    {"set the clock back", 1, &AnyPlayer::SetClockBack},
    {"free energy", 1, &AnyPlayer::FreeEnergy},
    {"save and load", 1, &AnyPlayer::SaveAndLoad},
    {"come back later", 1, &AnyPlayer::ComeBackLater},
};

std::string AnyPlayer::Act() {
    int all = 0;
    for (auto& action : Actions) all += action.Weight;
    auto* action = Actions;
    for (int left = _dice.Next(all) - action->Weight; left >= 0; left -= action->Weight) ++action;
    LastAction = action->Name;
    (this->*action->Do)();
    for (auto check : {&AnyPlayer::CheckCells, &AnyPlayer::CheckCases, &AnyPlayer::CheckThings})
        if (_fault.empty()) _fault = (this->*check)();
    if (_fault.empty()) _fault = CheckBalances();
    return _fault;
}

// ---- starting and restarting

void AnyPlayer::SetUpBoard() {
    _game->Balances.CurrenciesBalance = {{CurrencyType::Energy, 100u}, {CurrencyType::Coins, 100u}};
    _balances = _journal = {{CurrencyType::Energy, 100}, {CurrencyType::Coins, 100}};
    for (auto& item : _content.Lessons.InitialBoardItems) {
        _game->Save.ItemData.push_back({.ID = item.ItemId, .X = item.Coordinates.X, .Y = item.Coordinates.Y});
        _game->Save.ItemData.back().ItemCaseChargingStatus = ItemCaseChargingStatus::ReadyForFirstInput;
        ++_things[item.ItemId];
    }
    for (int32_t x = 0; x < 4; ++x) {
        _game->Save.ItemData.push_back({.ID = SpecialItemIds::BoxItemID, .X = x, .Y = 7});
        ++_things[SpecialItemIds::BoxItemID];
    }
}

void AnyPlayer::Begin() {
    auto& game = *_game;
    Listen(game.Bank.OnCurrencyUpdated, [this](CurrencyType currency, int32_t delta) { _journal[currency] += delta; });
    Listen(game.Board.ItemSpawned, [this](const GridItemPtr& item, Int2, Int2) { ++_things[item->Id()]; });
    ItemObserver::AddListener<ItemEvent::ItemCaseTap>(this, [this](const GridItemPtr&) {
        if (!_game->Purse.IsCurrencyUseUnlimited(CurrencyType::Energy)) --_balances[CurrencyType::Energy];
    });
    game.LoadPlayer();
    game.Finger.Open();
    game.GiftsButton.BindView(this);
    _tasks = std::make_unique<TaskController>();
    _tasks->ShowEpisodeTasks();
}

std::map<Int2, std::string> AnyPlayer::Describe() const {
    std::map<Int2, std::string> board;
    for (auto& item : _game->Board.GetItems()) {
        auto saved = item->GetItemSaveData();
        std::ranges::sort(saved.AvailableItemsToSpawn, {}, &ItemIdAmount::ItemId); // their order doesn't matter
        board[item->Coordinates] = ToJson(saved);
    }
    return board;
}

void AnyPlayer::Restart(double secondsAway) {
    _game->Model.UpdateSavedData();
    auto board = Describe();
    auto saveAndLoad = []<class T>(const T& record) { return FromBytes<T>(ToBytes(record)); };
    auto save = saveAndLoad(_game->Save);
    auto balances = saveAndLoad(_game->Balances);
    auto gifts = saveAndLoad(_game->WaitingGifts);
    auto tasks = saveAndLoad(_game->SavedTasks);
    int64_t now = _game->Now;
    _tasks.reset();
    ItemObserver::RemoveAllListenersForObject(this);
    _game.reset();

    _game = std::make_unique<PlayedGame>(_content);
    _game->Set(now + int64_t(secondsAway * 1000));
    _game->Save = save, _game->Balances = balances, _game->WaitingGifts = gifts, _game->SavedTasks = tasks;
    _mayRefill += int64_t(secondsAway / 120) + 1;
    Begin();
    if (secondsAway > 0) return;
    for (auto& [cell, item] : Describe()) {
        auto refilled = std::dynamic_pointer_cast<CaseGridItem>(_game->Board.GetItemAt(cell));
        // Loading refills a case whose first tap was three charges ago.
        if (refilled && refilled->CurrentRound() == 0 && refilled->IsFull()) continue;
        if (board[cell] != item) _fault = "saved " + board[cell] + ", loaded " + item;
    }
}

// ---- on the board

void AnyPlayer::Merge() {
    GridItemPtr item;
    std::vector<GridItemPtr> partners;
    for (int i = 0; i < 5 && partners.empty(); ++i)
        if ((item = AnyItem())) partners = _game->Board.GetItemsMergeableWith(item);
    if (partners.empty()) return;
    auto partner = partners[size_t(_dice.Next(int(partners.size())))];
    auto result = _game->Board.TryMergeItemsAt(item->Coordinates, partner->Coordinates);
    if (!result) return;
    _things[item->Id()] -= 2;
    ++_things[result->Id()];
    if (result->ConfigData().Rank != item->ConfigData().Rank + 1) _fault = "a merge skipped a rank";
}

void AnyPlayer::RankUp() {
    auto item = AnyItem();
    auto result = item ? _game->Board.TryUpMergeItem(item) : nullptr;
    if (!result) return;
    --_things[item->Id()];
    ++_things[result->Id()];
}

void AnyPlayer::Move() {
    auto cell = AnyFreeCell();
    auto item = AnyItem();
    if (cell && item) _game->Board.MoveItemTo(item, *cell);
}

void AnyPlayer::Swap() {
    auto a = AnyItem(), b = AnyItem();
    if (a) _game->Board.SwapItems(a->Coordinates, b->Coordinates);
}

// Taps an item twice, because the first tap only selects it. Cases and packs give something, currency is collected, and
// ordinary things stay.
void AnyPlayer::Tap() {
    auto givers = _game->Board.GetGridItems<SpawningGridItem>();
    GridItemPtr item =
        givers.empty() || _dice.Next(3) == 0 ? AnyItem() : givers[size_t(_dice.Next(int(givers.size())))];
    if (!item || std::dynamic_pointer_cast<BoosterGridItem>(item)) return;
    Int2 cell = item->Coordinates;
    _game->Finger.Tap(cell);
    if (_game->Board.GetItemAt(cell) == item) _game->Finger.Tap(cell);
    if (_game->Board.GetItemAt(cell) == item) return;
    --_things[item->Id()];
    if (auto currency = CurrencyUtils::ToCurrencyType(item->ConfigData().ItemCollectionType))
        _balances[*currency] += item->ConfigData().Value;
    else if (!std::dynamic_pointer_cast<SpawningGridItem>(item)) _fault = "a tap took it away";
}

void AnyPlayer::UseBooster() {
    auto boosters = _game->Board.GetGridItems<BoosterGridItem>();
    auto target = AnyItem();
    if (boosters.empty()) return;
    auto booster = boosters[size_t(_dice.Next(int(boosters.size())))];
    auto kind = booster->ConfigData().ItemCollectionType;
    auto cases = _game->Board.GetGridItems<CaseGridItem>();
    if (kind == ItemCollectionType::CaseBoosters && !cases.empty()) target = cases.front();
    bool isDropped = kind == ItemCollectionType::CaseBoosters || kind == ItemCollectionType::ItemRankBooster;
    if (isDropped && std::dynamic_pointer_cast<BoosterGridItem>(target)) return; // the booster and the item might merge
    Int2 from = booster->Coordinates, to = isDropped ? target->Coordinates : from;
    _game->Finger.Drag(from, to);
    if (!isDropped && _game->Board.GetItemAt(from) == booster) _game->Finger.Tap(from);
    auto left = _game->Board.GetItems();
    if (std::ranges::find(left, booster) != left.end()) return;
    --_things[booster->Id()];
    if (kind != ItemCollectionType::ItemRankBooster) return;
    --_things[target->Id()];
    ++_things[_game->Board.GetItemAt(to)->Id()];
    if (_game->Board.GetItemAt(to)->ConfigData().Rank != target->ConfigData().Rank + 1) _fault = "a wrong rank";
}

// Sells an item, and undoes half of the sales.
void AnyPlayer::Sell() {
    auto item = AnyItem();
    int32_t value = item ? _game->Items.GetValueForItem(item->Id()) : 0;
    if (value < 1) return;
    auto sold = *ItemLocationData::Of(item);
    ItemObserver::FireEvent<ItemEvent::ItemSold>(item);
    if (_dice.Next(2)) return ItemObserver::FireEvent<ItemEvent::ItemSoldUndo>(sold);
    --_things[item->Id()];
    _balances[CurrencyType::Coins] += value;
}

void AnyPlayer::Split() {
    auto item = AnyItem();
    if (!item) return;
    auto& config = item->ConfigData();
    bool hasGems = _game->Amount(CurrencyType::Gems) >= config.UnmergeGemsCost;
    bool can = config.UnmergeGemsCost > 0 && config.Rank > 1 && hasGems && !_game->Board.IsGridFull() &&
               config.ItemDepartmentType != ItemDepartmentType::Currency;
    ItemObserver::FireEvent<ItemEvent::ItemUnmerge>(item);
    if (!can) return;
    --_things[config.ID];
    auto* half = _game->Items.GetItemOfRankAndCollection(config.Rank - 1, config.ItemCollectionType);
    ++_things[half->ID]; // the other half counts as spawned
    _balances[CurrencyType::Gems] -= config.UnmergeGemsCost;
}

void AnyPlayer::TidyUp() {
    auto needed = _game->Tasks.GetCurrentEpisodeNeededItems();
    _game->Board.ApplyTidyUpResult(_game->Board.TryGetTidyUpResult({needed.begin(), needed.end()}));
}

// ---- outside the board

void AnyPlayer::Win() {
    if (_game->WaitingGifts.UnclaimedGifts.Items.size() > 20) return;
    auto needed = _game->Tasks.GetCurrentEpisodeNeededItems();
    int32_t id =
        _content.Items.ItemConfigurations[size_t(_dice.Next(int(_content.Items.ItemConfigurations.size())))].ID;
    if (_dice.Next(2) && !needed.empty()) id = needed[size_t(_dice.Next(int(needed.size())))];
    auto& boosters = _content.Items.BoosterItemConfigurations;
    if (!_dice.Next(10)) id = _content.Items.GiftPackItemConfigurations.front().ID;
    else if (!_dice.Next(5)) id = boosters[size_t(_dice.Next(int(boosters.size())))].ID;
    _game->Rewards.CollectReward(ItemRewardData{id, 1}, {}, "test", RewardPart::DataOnly, "", {});
    ++_things[id];
}

void AnyPlayer::TakeGift() {
    auto gift = _game->Gifts.PeekNextGift();
    bool hasRoom = !_game->Board.IsGridFull();
    OnGiftsButtonClicked(Vec2{});
    if (gift && hasRoom) --_things[gift->ItemId]; // it was already counted
}

void AnyPlayer::Store() {
    auto item = AnyItem();
    if (!item || _game->Wardrobe.AvailableStorage() < 1) return;
    _game->Wardrobe.AddStorageItem(item->GetStorageSaveData());
    _game->Board.RemoveItemFrom(item->Coordinates);
}

void AnyPlayer::TakeOut() {
    auto cell = AnyFreeCell();
    if (!cell || _game->Wardrobe.StorageItems().empty()) return;
    auto item = _game->Board.SpawnStoredItemAt(*cell, *cell, _game->Wardrobe.StorageItems().back());
    --_things[item->Id()]; // it was already counted
}

void AnyPlayer::HandIn() {
    TasksObserver::FireEvent<TaskEvent::TaskVerifyAvailableItems>();
    for (auto& task : std::vector(_game->Tasks.CurrentDepartmentTasks())) {
        if (!_tasks->ProcessTaskComplete(task.OptionId, 0)) continue;
        for (auto id : task.NeededItemIds) --_things[id];
        _balances[CurrencyType::Coins] += task.CoinsRewards;
        _balances[CurrencyType::Xp] += task.XpRewards;
    }
    if (!_tasks->IsEpisodeComplete()) return;
    for (auto& reward : _game->Tasks.CurrentEpisodeConfig()->TaskRewards)
        _things[reward.ItemConfigData->ID] += reward.Count;
    _tasks->FinishedAllTasks();
    if (auto box = _game->Board.FindItemWithId(SpecialItemIds::BoxItemID)) {
        _game->Board.RemoveItemFrom(box->Coordinates);
        --_things[SpecialItemIds::BoxItemID];
    }
}

// ---- time

void AnyPlayer::Wait() {
    int seconds = _dice.Next(_dice.Next(4) ? 300 : 20'000);
    _game->Pass(seconds);
    _game->Timers.Tick(float(seconds));
    for (auto& item : _game->Board.GetGridItems<CaseGridItem>()) item->UpdateTime();
    _mayRefill += seconds / 120 + 1;
}

void AnyPlayer::SetClockBack() {
    _game->Life.ApplicationPause(true);
    _game->Pass(-_dice.Next(500'000));
    _game->Life.ApplicationPause(false);
    for (auto& item : _game->Board.GetGridItems<CaseGridItem>()) item->UpdateTime();
}

void AnyPlayer::FreeEnergy() {
    CurrencyObserver::FireEvent<CurrencyEvent::CurrencyUnlimited>(UnlimitedCurrencyData{CurrencyType::Energy, true, 5});
}

// ---- checking the counts

std::string AnyPlayer::CheckCells() const {
    auto& board = _game->Board;
    std::set<Int2> cells;
    for (auto& item : board.GetItems())
        if (!cells.insert(item->Coordinates).second || board.GetItemAt(item->Coordinates) != item)
            return Format("two things on a cell: %d", int(item->Id()));
    for (auto cell : board.GetEmptyCells())
        if (!cells.insert(cell).second || board.GetItemAt(cell)) return "a free cell holds something";
    return cells.size() == 56 ? "" : "cells are missing";
}

std::string AnyPlayer::CheckCases() const {
    for (auto& item : _game->Board.GetGridItems<CaseGridItem>()) {
        auto fault = [&](const char* what) { return Format("case %d: ", int(item->Id())) + what; };
        bool isOut = item->CurrentStatus() == ItemCaseChargingStatus::OutOfItems;
        bool isReady = item->CurrentStatus() == ItemCaseChargingStatus::ReadyForFirstInput;
        int32_t own = item->AvailableSpawnCount() - item->BoostedExtraItems();
        if (item->CurrentRound() < 0 || item->CurrentRound() > 2) return fault("no such round");
        if (isOut != (own == 0)) return fault("empty, but not marked so");
        if (own > 3 * item->ConfigData().ItemOutput) return fault("too many items");
        if (!isReady && item->RoundEndTimestamp() <= 0) return fault("it will never charge");
        if (item->CurrentTime() > float(item->ChargeInSeconds())) return fault("it charges too long");
        if (item->Available() != (item->AvailableSpawnCount() > 0)) return fault("looks other than it is");
    }
    return "";
}

std::string AnyPlayer::CheckThings() const {
    std::map<int32_t, int64_t> found;
    for (auto& item : _game->Board.GetItems()) ++found[item->Id()];
    for (auto& item : _game->Wardrobe.StorageItems()) ++found[item.ID];
    for (auto id : _game->WaitingGifts.UnclaimedGifts.Items) ++found[id];
    for (auto [id, count] : _things)
        if (found[id] != count) return Format("item %d: there are %d, not %d", int(id), int(found[id]), int(count));
    return std::ranges::all_of(found, [this](auto& item) { return _things.contains(item.first); })
               ? ""
               : "an item came from nowhere";
}

std::string AnyPlayer::CheckBalances() {
    for (auto [currency, told] : _journal) {
        int64_t has = _game->Amount(currency), done = _balances.contains(currency) ? _balances.at(currency) : 0;
        auto text =
            Format(" of currency %d: has %d, journal %d, done %d", int(currency), int(has), int(told), int(done));
        if (has != told) return "the journal is wrong" + text;
        if (currency != CurrencyType::Energy && has != done) return "money without a reason" + text;
        if (currency == CurrencyType::Energy && (has < done || has - done > _mayRefill))
            return "energy without a reason" + text;
    }
    if (!_game->Purse.IsCurrencyUseUnlimited(CurrencyType::Energy)) { // otherwise the energy comes back later
        _balances[CurrencyType::Energy] = _game->Amount(CurrencyType::Energy);
        _mayRefill = 0;
    }
    return "";
}

void PlayAnything(int actions) {
    QuietLog quiet;
    Content content;
    int32_t furthest = 0;
    for (uint32_t seed = 1; seed <= 20; ++seed) {
        LogCatcher log;
        AnyPlayer player(content, seed);
        for (int i = 0; i < actions; ++i)
            if (auto fault = player.Act(); !fault.empty()) {
                FAIL_CHECK("seed ", seed, ", action ", i, " (", player.LastAction, "): ", fault);
                break;
            }
        CHECK_MESSAGE(log.Lines().empty(), log.Lines().front());
        furthest = std::max(furthest, player.Episode());
    }
    CHECK(furthest > 1);
}
} // namespace

TEST_CASE("whatever players do, nothing appears or disappears without a reason") { PlayAnything(1000); }

TEST_CASE("the same, for hours" * doctest::test_suite("long") * doctest::skip()) { PlayAnything(10'000); }
