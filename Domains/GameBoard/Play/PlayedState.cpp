#include "Domains/GameBoard/Play/PlayedState.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Items/Interfaces/IGridController.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Story/IStorylineDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Tutorial/Play/LearntLessons.h"
#include "tools/play/Commands.h"

// ---- saving a state

static PlayedCell CellOf(BaseGridItem& item) {
    PlayedCell cell{item.Coordinates.X, item.Coordinates.Y, item.Id()};
    if (auto* giver = dynamic_cast<SpawningGridItem*>(&item)) cell.Left = giver->AvailableSpawnCount();
    if (auto* box = dynamic_cast<BoxGridItem*>(&item)) cell.Opens = box->UnlockEpisode();
    auto* charging = dynamic_cast<CaseGridItem*>(&item);
    if (!charging) return cell;
    cell.Round = charging->CurrentRound();
    cell.SecondsToCharge = int32_t(std::ceil(charging->CurrentTime()));
    return cell;
}

PlayedState PlayedState::Now() {
    Inject<ITasksDataProvider> tasks;
    PlayedState state{.Episode = tasks->CurrentEpisodeId(), .TasksDone = tasks->CompletedTasks()};
    for (auto& item : Inject<IGridDataProvider>()->GetItems()) state.Cells.push_back(CellOf(*item));
    std::ranges::sort(state.Cells, {}, [](auto& cell) { return std::pair(cell.Y, cell.X); });
    for (auto& stored : Inject<IStorageDataProvider>()->StorageItems()) state.Stored.push_back(stored.ID);
    auto& gifts = Inject<IGiftsDataProvider>()->GetGiftsSaveData().UnclaimedGifts.Items;
    state.Gifts.assign(gifts.rbegin(), gifts.rend());
    Inject<ISketchBookDataProvider> books;
    for (auto& [id, book] : books->Books()) state.Sketches += books->GetPurchasedSketchesCountByBookId(id);
    for (auto& currency : EnumTableOf<CurrencyType>().Members)
        state.Balances[std::string(currency.Name)] =
            Inject<ICurrencyDataProvider>()->GetCurrencyAmount(CurrencyType(currency.Value));
    state.Lessons = OpenLessons();
    return state;
}

std::string PlayedState::Things() const {
    PlayedState lasting = *this;
    for (auto& cell : lasting.Cells) cell = {cell.X, cell.Y, cell.Item};
    lasting.Balances.erase("Energy");
    lasting.Lessons.clear();
    return ToJson(lasting);
}

// ---- loading a state

static std::vector<ItemIdAmount> QueueFor(const SpawningItemConfig& config, int32_t count) {
    std::vector<ItemIdAmount> queue;
    auto& outputs = config.CaseSpawnData;
    for (int32_t i = 0; i < count && !outputs.empty(); ++i)
        queue.push_back({outputs[size_t(i) % outputs.size()].ID, 1});
    return queue;
}

static GridItemSaveData SavedFormOf(const PlayedCell& cell, const SpawningItemConfig& config) {
    GridItemSaveData saved{.ID = cell.Item, .X = cell.X, .Y = cell.Y};
    saved.ItemCaseChargingStatus = ItemCaseChargingStatus::ReadyForFirstInput;
    saved.CurrentRound = cell.Round.value_or(0);
    if (!cell.Left) return saved;
    saved.AvailableItemsToSpawn = QueueFor(config, *cell.Left);
    int64_t now = TimeUtils::GetCurrentUtcTimestampMillis(), seconds = cell.SecondsToCharge.value_or(0);
    if (seconds > 0) saved.RoundEndTimestamp = now + seconds * 1000;
    if (seconds > 0 && saved.CurrentRound == 0) saved.FirstRoundSpawnTimestamp = now;
    if (*cell.Left == 0) saved.ItemCaseChargingStatus = ItemCaseChargingStatus::OutOfItems;
    else if (seconds > 0) saved.ItemCaseChargingStatus = ItemCaseChargingStatus::Charging;
    return saved;
}

static void Put(const PlayedCell& cell) {
    Inject<IGridDataProvider> board;
    auto* config = Inject<IItemsDataProvider>()->GetItem(cell.Item);
    if (!config) throw PlayFault("there is no item " + std::to_string(cell.Item));
    if (!board->IsFreeSpace({cell.X, cell.Y}))
        throw PlayFault(Format("cell %d,%d is taken or outside the board", int(cell.X), int(cell.Y)));
    auto* giver = dynamic_cast<const SpawningItemConfig*>(config);
    if (!cell.Opens) Inject<IItemsDataProvider>()->AddToDiscovered(config);
    bool isBag = dynamic_cast<const GoodyBagItemConfig*>(config); // the store decides what is in a goody bag
    if (giver && !isBag) return board->LoadItem(SavedFormOf(cell, *giver));
    board->AddItemAt({cell.X, cell.Y}, config, true);
    auto box = std::dynamic_pointer_cast<BoxGridItem>(board->GetItemAt({cell.X, cell.Y}));
    if (!box) return;
    box->SetUnlockEpisode(cell.Opens.value_or(99));
    box->AssetId = 1;
}

CurrencyType CurrencyNamed(const std::string& name) {
    auto* currency = EnumTableOf<CurrencyType>().ByName(name);
    if (!currency) throw PlayFault("there is no currency " + name);
    return CurrencyType(currency->Value);
}

void SetBalance(const std::string& currency, int64_t amount) {
    auto type = CurrencyNamed(currency);
    int64_t before = Inject<ICurrencyDataProvider>()->GetCurrencyAmount(type);
    Inject<IUserBalanceService>()->UpdateCurrency(type, int32_t(amount - before), false, "action_name", "play");
}

void DesignSketches(int32_t count) {
    Inject<ISketchBookDataProvider> books;
    books->ResetSketchBook(1);
    auto finishIntro = [&] { books->FinishIntro(books->CurrentSketchBookID()); };
    for (finishIntro(); count > 0; --count) {
        auto set = books->GetSketchesOfCurrentSet();
        auto next = std::ranges::find_if(set, [&](auto* sketch) { return !books->IsPurchased(sketch->SketchId); });
        if (next == set.end()) throw PlayFault("the books have fewer sketches");
        SetBalance("Xp", (*next)->SketchXp);
        books->PurchaseSketch((*next)->SketchId);
        books->PreviewDesign((*next)->SketchId, 1);
        books->ConfirmDesign((*next)->SketchId);
        books->CollectPage((*next)->BookId, (*next)->PageId);
        if (books->HandleFinishedSketchbook((*next)->BookId) && books->IdSketchBookReadyForNewEpisode()) finishIntro();
    }
}

// Players who have come this far have seen these stories.
static bool IsPast(const StoryTriggerConfig& trigger, int32_t episode) {
    Inject<ISketchBookDataProvider> books;
    int32_t value = trigger.TriggerValue;
    switch (trigger.TriggerType) {
    case StoryTriggerType::EpisodeStarted: return value <= episode;
    case StoryTriggerType::SketchBookSketchDesigned: return books->IsPurchased(value);
    case StoryTriggerType::SketchBookOutfitCompleted: return books->DidFinishOutfit(value);
    case StoryTriggerType::SketchBookCompleted: return books->IsSketchbookFinished(value);
    case StoryTriggerType::SketchBookStarted: return books->GetSketchbookStatus(value);
    }
    return false;
}

static void MarkStoriesAsTold(int32_t episode) {
    for (auto& trigger : Inject<IStorylineDataProvider>()->GetStoryTriggersFromEpisode(episode))
        if (IsPast(trigger, episode)) Inject<IPlayerBehavior>()->History().MarkStoryAsDone(trigger.StoryId);
}

void PlayedState::SetUp() const {
    Inject<IGridController>()->BindView(nullptr);
    Inject<ITasksDataProvider> tasks;
    tasks->ClearCompletedTasks();
    tasks->SetCurrentEpisode(Episode);
    for (auto task : TasksDone) tasks->MarkTaskComplete(task);
    // Otherwise, the wheel of an earlier episode would be waiting.
    Inject<IPlayerBehavior>()->History().LastCompletedSpinEpisodeId = Episode;
    Inject<IGridDataProvider>()->ClearGrid();
    for (auto& cell : Cells) Put(cell);
    Inject<IStorageDataProvider> wardrobe;
    wardrobe->LogAndDeleteAllStoredItems();
    for (auto id : Stored) wardrobe->AddStorageItem({.ID = id});
    Inject<IGiftsDataProvider> gifts;
    while (gifts->GetNextGift()) {}
    for (size_t i = Gifts.size(); i-- > 0;) gifts->AddItemGift(Gifts[i]);
    DesignSketches(Sketches);
    MarkStoriesAsTold(Episode);
    LearnAllLessons(Lessons);
    for (auto& [name, amount] : Balances) SetBalance(name, amount);
}
