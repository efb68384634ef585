// The first case and what it gives, merging two cases, and the second case.
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "Domains/Tutorial/Views/Lessons.h"
#include "Domains/Tutorial/Views/Main/BaseMainTutorialHandler.h"

namespace {

// This lesson ends with two equal shirts, ready for the first client.
struct FirstCaseTutorialHandler : BaseMainTutorialHandler {
    static constexpr int32_t Shirt = 88, BetterShirt = 89, Trousers = 98;
    FirstCaseTutorialHandler() : BaseMainTutorialHandler(1) {}
    std::shared_ptr<CaseGridItem> Hamper() const {
        return _gridDataProvider->FindItemWithId<CaseGridItem>(FirstCaseId);
    }
    bool IsItsMoment() override { return NextStep::CanBeTapped(Hamper()); }

    Task<bool> Teach() override {
        auto hamper = Hamper();
        auto tapped = _scope->Heard<ItemEvent::ItemCaseTap>();
        LogGameEvent("first_spawn");
        _scope->PlaceSpawns([=, this](const ItemConfig& item) { return FindCellFor(item, *hamper); });
        _scope->Hold(TutorialFlags::BlockSaleAndUnmerge.Hold());
        co_await RealSeconds(0.7f); // the player has just merged this case
        if (!*tapped) _scope->ShowOnly({hamper}, Key());
        co_await When([&] { return *tapped || !NextStep::CanBeTapped(hamper); });
        if (!*tapped) co_return false;
        LogGameEvent("FTUE_first_spawn");
        _scope->ShowTheBoard();
        co_await When([&] {
            return !NextStep::Merge(Shirt).empty() || _gridDataProvider->HasItem(BetterShirt) ||
                   !NextStep::CanBeTapped(hamper);
        });
        hamper->ResetAvailableItems(false);
        _scope->StopHand();
        co_await RealSeconds(1);
        co_return true;
    }

private:
    // Shirts and trousers get a row each, so that equal things lie side by side.
    std::optional<Int2> FindCellFor(const ItemConfig& item, const BaseGridItem& hamper) const {
        if (item.ID != Shirt && item.ID != Trousers) return {};
        int32_t row = (hamper.Coordinates.Y == 3) == (item.ID == Shirt) ? 4 : 3;
        for (auto cell : _gridDataProvider->GetEmptyCells())
            if (cell.Y == row) return cell;
        return {};
    }
};

struct FirstCaseMergeTutorialHandler : BaseMainTutorialHandler {
    static constexpr int32_t BetterCaseId = 86;
    FirstCaseMergeTutorialHandler() : BaseMainTutorialHandler(2) {}
    bool IsItsMoment() override {
        return _gridDataProvider->HasItem(BetterCaseId) || !NextStep::Merge(FirstCaseId).empty();
    }

    Task<bool> Teach() override {
        auto pair = NextStep::Merge(FirstCaseId);
        if (pair.empty()) co_return true; // the player has already merged them
        for (auto& hamper : _gridDataProvider->FindItemsWithId<CaseGridItem>(FirstCaseId))
            _scope->Hold(hamper->SpawnsBlocked.Hold());
        _scope->ShowOnly(pair, Key());
        co_await When([&] { return !Spot(pair[0])() || !Spot(pair[1])(); });
        co_return true;
    }
};

// Shoes need another case.
struct SecondCaseTutorialHandler : BaseTutorialHandler {
    std::shared_ptr<CaseGridItem> ShoeBox() const { return _gridDataProvider->FindItemWithId<CaseGridItem>(111); }
    bool IsItsMoment() override { return NextStep::CanBeTapped(ShoeBox()); }

    Task<bool> Teach() override {
        co_await RealSeconds(0.5f); // the box is still flying out of the gifts
        auto shoeBox = ShoeBox();
        if (!NextStep::CanBeTapped(shoeBox)) co_return false;
        auto tapped = _scope->Heard<ItemEvent::ItemCaseTap>();
        _scope->ShowOnly({shoeBox}, Key());
        co_await When([&] { return *tapped || !NextStep::CanBeTapped(shoeBox); });
        co_return *tapped;
    }
};

} // namespace

void AddCaseLessons(Services& services) {
    AddLesson<FirstCaseTutorialHandler>(services, "FTUE_first_case");
    AddLesson<FirstCaseMergeTutorialHandler>(services, "FTUE_first_case_merge");
    AddLesson<SecondCaseTutorialHandler>(services, "FTUE_second_case");
}
