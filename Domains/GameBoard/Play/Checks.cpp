// What scripts can ask about the board.
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/GameBoard/Play/PlayedState.h"
#include "Domains/Items/Views/BaseGridItemView.h"
#include "engine/core/Files.h"
#include "engine/scene/Scenes.h"
#include "tools/play/Commands.h"

static std::filesystem::path Remembered() { return DataFolder() / "remembered.json"; }

static PlayQuestion rememberIt("remember", "keeps the game of the board in mind, restarts included",
                               [](PlayCall&) { WriteFile(Remembered(), PlayedState::Now().Things()); });

static PlayQuestion same("same", "nothing of the remembered game is lost, moved or new", [](PlayCall&) {
    auto before = ReadFile(Remembered()).value_or("nothing"), now = PlayedState::Now().Things();
    if (before != now) throw PlayFault("it was\n  " + before + "\nand is\n  " + now);
});

static PlayQuestion changed("changed", "the remembered game is another one now", [](PlayCall&) {
    if (ReadFile(Remembered()) == PlayedState::Now().Things()) throw PlayFault("all is as it was");
});

static PlayQuestion holds("holds", "X,Y ITEM: that item must lie there; 0: nothing", [](PlayCall& call) {
    Int2 cell;
    std::sscanf(call.Word().c_str(), "%d,%d", &cell.X, &cell.Y);
    auto wanted = int32_t(call.Number());
    auto item = Inject<IGridDataProvider>()->GetItemAt(cell);
    if ((item ? item->Id() : 0) != wanted) throw PlayFault("it is " + std::to_string(item ? item->Id() : 0));
});

static PlayQuestion howMany("count", "ITEM N: so many of it must lie on the board", [](PlayCall& call) {
    auto item = int32_t(call.Number());
    auto found = Inject<IGridDataProvider>()->FindItemsWithId(item).size();
    if (found != size_t(call.Number())) throw PlayFault("there are " + std::to_string(found));
});

static PlayQuestion has("has", "CURRENCY N: the player must have so much", [](PlayCall& call) {
    auto amount = Inject<ICurrencyDataProvider>()->GetCurrencyAmount(CurrencyNamed(call.Word()));
    if (amount != uint32_t(call.Number())) throw PlayFault("it is " + std::to_string(amount));
});

// ---- after the monkey

static std::string FaultOf(const GridItemPtr& item, const IGridViewDataProvider& board) {
    auto view = board.GetViewFor(item);
    if (!view) return "has no picture";
    if (!item->Interactable) return "takes no touches";
    Vec2 home = board.GetAdjustedWorldPosition(item->Coordinates);
    return Length(view->CurrentWorldPosition() - home) > 0.01f ? "does not lie on its cell" : "";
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
    return pictures == items.size() ? "" : Format("%zu things have %zu pictures", items.size(), pictures);
}

static PlayCommand rests("rests",
                         "the board must come to rest: each thing on its cell, with one picture, and touchable",
                         [](PlayCall&) -> PlayStep {
                             return [](float seconds) {
                                 auto fault = FaultOfBoard();
                                 if (!fault.empty() && seconds > 5) throw PlayFault(fault);
                                 return fault.empty();
                             };
                         });
