// Commands for developers that change the board and what the player has.
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Support/DebugEvents.h"
#include "Domains/GameBoard/Play/PlayedState.h"
#include "tools/play/Commands.h"

#include <sstream>

// The change is complete when the handler returns, so the returned step is empty.
static PlayCommand balance("balance", "CURRENCY N: sets the balance to N", [](PlayWords& words) -> PlayStep {
    auto currency = words.Word();
    SetBalance(currency, int64_t(words.Number()));
    return {};
});

// ---- gifts

static void Give(PlayWords item, int count) {
    // The number is checked before the loop, so an unknown item throws before a single gift event
    // is fired.
    auto id = int32_t(item.Number());
    if (!Inject<IItemsDataProvider>()->GetItem(id)) throw PlayFault(Format("there is no item %d", int(id)));
    for (int i = 0; i < count; ++i) ItemObserver::FireEvent<ItemEvent::ItemGiftAdded>(id);
}

// For "12x3", the x is at index 2, so the count is 3 and the item is 12. Without an x the count is
// 1.
static void Give(const std::string& item) { // "12" or "12x3"
    static constexpr float Most = 100;
    size_t times = item.find('x');
    float count = times == item.npos ? 1 : PlayWords{{item.substr(times + 1)}}.Number();
    // The limits are applied while the count is still a float, because converting a float that is
    // too large for an int is undefined. "12x500" gives 100 things, and a negative count gives
    // none.
    Give({{item.substr(0, times)}}, int(std::clamp(count, 0.f, Most)));
}

static PlayCommand gift("gift", "12, 12x3 or 12,15: gives things by their numbers, up to 100 of each",
                        [](PlayWords& words) -> PlayStep {
                            std::istringstream list(words.Rest());
                            std::string wrong;
                            // Each entry has its own try. If 999 doesn't exist, "12,999,15" still
                            // gives 12 and 15, and the fault is thrown after the loop. With
                            // several bad entries, the last message is the one reported.
                            for (std::string item; std::getline(list, item, ',');) try {
                                    Give(item);
                                    // The other items still appear.
                                } catch (const PlayFault& fault) { wrong = fault.what(); }
                            if (!wrong.empty()) throw PlayFault(wrong);
                            return {};
                        });

static PlayCommand clearGifts("cleargifts", "deletes all gifts", [](PlayWords&) -> PlayStep {
    DebugObserver::FireEvent<DebugEvents::ClearAllGifts>();
    return {};
});

static PlayCommand mergeGifts("mergegifts", "merges every pair among the gifts", [](PlayWords&) -> PlayStep {
    DebugObserver::FireEvent<DebugEvents::AutoMergeGifts>();
    return {};
});

// ---- the board

static PlayCommand fill("fill", "puts a different thing on each free cell", [](PlayWords&) -> PlayStep {
    Inject<IGridDataProvider> board;
    if (board->IsGridFull()) throw PlayFault("the board is full");
    ItemConfigs pool;
    for (auto& department : EnumTableOf<ItemDepartmentType>().Members)
        if (auto type = ItemDepartmentType(department.Value); type != ItemDepartmentType::All)
            for (auto* item : Inject<IItemsDataProvider>()->GetItemsOfDepartment(type)) pool.push_back(item);
    // Things and cells are shuffled separately, so both the choice of things and their places
    // differ between calls.
    auto items = EnumerableExtensions::Shuffle(std::move(pool));
    auto cells = EnumerableExtensions::Shuffle(board->GetEmptyCells());
    // Stops at the shorter list, so an entry of the pool is placed at most once. With 20 free
    // cells and 12 things, 8 cells stay empty.
    for (size_t i = 0; i < std::min(cells.size(), items.size()); ++i) board->AddItemAt(cells[i], items[i]);
    return {};
});

static PlayCommand scatter("scatter", "moves all things on the board to random cells", [](PlayWords&) -> PlayStep {
    // The returned step captures the lock and so keeps it alive until the step itself is gone. The
    // shared pointer lets copies of the step share one lock.
    auto lock = std::make_shared<InputLock>(Inject<IInputService>()->LockInput()); // while the items fly
    Inject<IGridDataProvider>()->MessUp();
    return [lock](float seconds) { return seconds > 0.5f; };
});

static PlayCommand emptyCases("emptycases", "empties all cases, so that they charge", [](PlayWords&) -> PlayStep {
    for (auto& item : Inject<IGridDataProvider>()->GetGridItems<CaseGridItem>()) {
        // A case that already has an end of its round keeps it. The others get one before they are
        // marked as empty.
        if (!item->RoundEndTimestamp()) item->SetRoundEndTimestamp();
        item->MarkAsEmpty();
    }
    return {};
});
