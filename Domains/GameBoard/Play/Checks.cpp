// Script commands that check the board.
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/GameBoard/Play/PlayedState.h"
#include "Domains/Items/Views/BaseGridItemView.h"
#include "engine/core/Files.h"
#include "engine/scene/Scenes.h"
#include "tools/play/Commands.h"

static std::filesystem::path Remembered() { return DataFolder() / "remembered.json"; }

static PlayQuestion rememberIt("remember", "remembers the state of the game, even after restarts",
                               [](PlayCall&) { WriteFile(Remembered(), PlayedState::Now().Things()); });

static PlayQuestion same("same", "fails if anything in the remembered game was lost, moved or added", [](PlayCall&) {
    auto before = ReadFile(Remembered()).value_or("nothing"), now = PlayedState::Now().Things();
    if (before != now) throw PlayFault("the game was\n  " + before + "\nand is now\n  " + now);
});

static PlayQuestion changed("changed", "fails if the remembered game hasn't changed", [](PlayCall&) {
    if (ReadFile(Remembered()) == PlayedState::Now().Things()) throw PlayFault("the game hasn't changed");
});

static PlayQuestion holds("holds", "X,Y ITEM: fails unless that item is there; 0: nothing", [](PlayCall& call) {
    Int2 cell;
    std::sscanf(call.Word().c_str(), "%d,%d", &cell.X, &cell.Y);
    auto wanted = int32_t(call.Number());
    auto item = Inject<IGridDataProvider>()->GetItemAt(cell);
    int32_t found = item ? item->Id() : 0;
    if (found != wanted) throw PlayFault(Format("found item %d, expected %d", int(found), int(wanted)));
});

static PlayQuestion howMany("count", "ITEM N: fails unless that many of it are on the board", [](PlayCall& call) {
    auto item = int32_t(call.Number());
    int expected = int(call.Number()), found = int(Inject<IGridDataProvider>()->FindItemsWithId(item).size());
    if (found != expected) throw PlayFault(Format("found %d of item %d, expected %d", found, int(item), expected));
});

static PlayQuestion has("has", "CURRENCY N: fails unless the player has that much", [](PlayCall& call) {
    auto currency = call.Word();
    auto amount = Inject<ICurrencyDataProvider>()->GetCurrencyAmount(CurrencyNamed(currency));
    auto expected = uint32_t(call.Number());
    if (amount != expected)
        throw PlayFault(Format("the player has %u %s, expected %u", amount, currency.c_str(), expected));
});

// ---- after the monkey

static std::string FaultOf(const GridItemPtr& item, const IGridViewDataProvider& board) {
    auto view = board.GetViewFor(item);
    if (!view) return "has no picture";
    if (!item->Interactable) return "takes no touches";
    Vec2 home = board.GetAdjustedWorldPosition(item->Coordinates);
    return Length(view->CurrentWorldPosition() - home) > 0.01f ? "isn't on its cell" : "";
}

static std::string FaultOfBoard() {
    if (!Inject<IInputService>()->InputActive()) return "the board takes no touches";
    auto items = Inject<IGridDataProvider>()->GetItems();
    for (auto& item : items) {
        auto fault = FaultOf(item, *Inject<IGridViewDataProvider>());
        if (!fault.empty())
            return Format("item %d on %d,%d ", int(item->Id()), int(item->Coordinates.X), int(item->Coordinates.Y)) +
                   fault;
    }
    auto pictures = Scenes::Root()->All<BaseGridItemView>().size();
    return pictures == items.size() ? "" : Format("the board has %zu things but %zu pictures", items.size(), pictures);
}

static PlayCommand rests("rests", "waits until each thing is on its cell, has one picture and takes touches",
                         [](PlayCall&) -> PlayStep {
                             return [](float seconds) {
                                 auto fault = FaultOfBoard();
                                 if (!fault.empty() && seconds > 5) throw PlayFault(fault);
                                 return fault.empty();
                             };
                         });
