// Script commands that interrupt a lesson and check that the player isn't stuck afterwards.
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Tutorial/Views/TutorialUI.h"
#include "engine/scene/Stage.h"
#include "tools/play/Commands.h"

namespace {

// Undoes the latest taking. Each Take function replaces it, so use `again` before the next
// `without`.
std::function<void()> giveBack;

// Takes exactly the amount that is there: 80 becomes 0, and 80 is added later to whatever the
// player has by then.
void TakeEnergy() {
    auto energy = int32_t(Inject<ICurrencyDataProvider>()->GetCurrencyAmount(CurrencyType::Energy));
    Inject<IUserBalanceService>()->UpdateCurrency(CurrencyType::Energy, -energy, false);
    giveBack = [energy] { Inject<IUserBalanceService>()->UpdateCurrency(CurrencyType::Energy, energy, false); };
}

void TakeRoom() {
    static constexpr int32_t Junk = 62; // an item that no lesson uses
    Inject<IGridDataProvider> board;
    auto cells = board->GetEmptyCells();
    for (auto cell : cells) board->AddItemAt(cell, Inject<IItemsDataProvider>()->GetItem(Junk));
    // Looks for the filler by its id and not in the remembered cells, so pieces that were moved
    // meanwhile go as well.
    giveBack = [=] {
        for (auto& item : board->FindItemsWithId(Junk)) board->RemoveItemFrom(item->Coordinates);
    };
}

void TakeCases() {
    Inject<IGridDataProvider> board;
    std::vector<GridItemSaveData> taken;
    for (auto& item : board->GetGridItems<CaseGridItem>()) {
        taken.push_back(item->GetItemSaveData());
        board->RemoveItemFrom(item->Coordinates);
    }
    // The old cell may be taken by now, so each case goes to the nearest empty one, and there must
    // be one. Only the id is used to make the item again; the rest of its saved state isn't
    // restored.
    giveBack = [=] {
        for (auto saved : taken) {
            auto cell = *board->GetNearestEmptyCell({saved.X, saved.Y});
            board->AddItemAt(cell, Inject<IItemsDataProvider>()->GetItem(saved.ID));
        }
    };
}

void TakeGifts() {
    Inject<IGiftsDataProvider> gifts;
    std::vector<int32_t> taken;
    while (auto gift = gifts->GetNextGift()) taken.push_back(gift->ItemId);
    // Adds the gifts last first: 5, 6, 7 go back as 7, 6, 5.
    giveBack = [=] {
        for (size_t i = taken.size(); i-- > 0;) gifts->AddItemGift(taken[i]);
    };
}

PlayCommand without("without", "energy, room, cases or gifts: takes them all away", [](PlayCall& call) -> PlayStep {
    static const std::map<std::string, void (*)()> ways = {
        {"energy", TakeEnergy}, {"room", TakeRoom}, {"cases", TakeCases}, {"gifts", TakeGifts}};
    auto way = ways.find(call.Word());
    if (way == ways.end()) throw PlayFault("only energy, room, cases or gifts can be taken away");
    way->second();
    return {};
});

// Empties giveBack before the call, so one taking is given back once. If nothing was taken,
// calling the empty function throws std::bad_function_call.
PlayCommand again("again", "gives back what was taken away", [](PlayCall&) -> PlayStep {
    std::exchange(giveBack, nullptr)();
    return {};
});

// ---- is the player stuck?

bool Answers(Int2 cell) {
    Inject<IGridDataProvider> board;
    return (!board->AreCellsRestricted() || board->IsRestrictedCellAvailable(cell)) &&
           Stage::Touched(Inject<IGridViewDataProvider>()->GetAdjustedWorldPosition(cell)).empty();
}
bool IsBoardTouchable() {
    auto items = Inject<IGridDataProvider>()->GetItems();
    // Boxes don't count as something to play with. If nothing else is on the board, the cell {3,
    // 3} is tested in place of an item.
    std::erase_if(items, [](auto& item) { return item->IsBoxItem(); });
    auto answers = [](auto& item) { return Answers(item->Coordinates); };
    return Inject<IInputService>()->InputActive() &&
           (items.empty() ? Answers({3, 3}) : std::ranges::any_of(items, answers));
}

bool IsHandRight() { // the place it points at takes touches
    // Looks only at the start of the hand's way, and only a button will do there. A hand that
    // points at a bare board cell is a matter for IsBoardTouchable.
    auto way = Inject<TutorialUI>()->HandMovement();
    if (!way) return false;
    auto touched = Stage::Touched(way->first);
    return !touched.empty() && Stage::Answers(touched.front()->GetObject()) &&
           dynamic_cast<Button*>(touched.front().Get());
}

PlayCommand playable("playable", "something must answer the player soon: the board, a popup, or what the hand shows",
                     [](PlayCall&) -> PlayStep {
                         // Asked again and again for 8 seconds, so a lesson has time to finish an
                         // animation or let go of the input before this fails.
                         return [](float seconds) {
                             if (Inject<IPopupManager>()->IsPresentingAnyPopup()) return true;
                             if (IsBoardTouchable() || IsHandRight()) return true;
                             if (seconds > 8) throw PlayFault("nothing answers the player");
                             return false;
                         };
                     });

} // namespace
