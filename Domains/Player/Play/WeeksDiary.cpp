#include "Domains/Player/Play/WeeksDiary.h"
#include "Domains/Calendar/CalendarPresents.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "tools/play/Statistics.h"

static uint32_t Held(CurrencyType currency) { return Inject<ICurrencyDataProvider>()->GetCurrencyAmount(currency); }

WeeksDiary::WeeksDiary() { Listen(Inject<CalendarPresents>()->Paid, &WeeksDiary::OnPresents); }

int WeeksDiary::Day() const { return TimeUtils::GetTotalDaysBetweenTimestamps(_began, Clocks::UtcNow()) + 1; }

void WeeksDiary::Look() {
    static constexpr int32_t Narrow = 4; // free cells
    if (_lastOrder == 0 && Inject<ITasksDataProvider>()->IsOutOfContent()) _lastOrder = Day();
    if (!IsFourthWeek() || Services::All<IGridViewDataProvider>().empty()) return;
    double seconds = double(Clocks::Delta(Clock::Game));
    _onBoard += seconds;
    if (Inject<IGridDataProvider>()->GridFreeCellsCount() < Narrow) _crowded += seconds;
}

void WeeksDiary::EndVisit(double wished, double missed) {
    ++_visits;
    _wished += wished;
    _missed += missed;
    auto isEmpty = [](const CaseGridItem& item) { return item.IsEmpty(); };
    _lackedCases |= !Inject<IGridDataProvider>()->GetGridItems<CaseGridItem>(isEmpty).empty();
    if (!IsFourthWeek()) return;
    _gems += Held(CurrencyType::Gems);
    ++_gemCounts;
}

// ---- presents of the calendar

void WeeksDiary::OnPresents(const CalendarPayment& payment) {
    JudgePresents();
    auto rewards = payment.Today;
    if (payment.Week) rewards.push_back(Inject<CalendarDataProvider>()->Saved().WeeklyRewards.at(*payment.Week));
    for (auto& reward : rewards)
        if (!reward.AsCurrency) _presents.push_back(Inject<IItemsDataProvider>()->GetItem(reward.ItemId));
    _hasEnergy = Inject<ICurrencyDataProvider>()->IsCurrencyAtMaxValue(CurrencyType::Energy);
}

// Energy is useless if the bar is full. Things that fill cases are useless if no case was empty until the next present.
void WeeksDiary::JudgePresents() {
    using enum ItemCollectionType;
    for (auto* present : _presents) {
        auto kind = present->ItemCollectionType;
        bool isForCases = kind == CaseBoosters || kind == TimeSkipBoosters;
        bool isForEnergy = kind == EnergyPacks || kind == UnlimitedEnergyBooster;
        ++_allPresents;
        _vainPresents += (isForCases && !_lackedCases) || (isForEnergy && _hasEnergy);
    }
    _presents.clear();
    _lackedCases = false;
}

// ---- results

static int DrawnSketches() {
    Inject<ISketchBookDataProvider> books;
    int drawn = 0;
    for (auto& [id, book] : books->Books()) drawn += books->GetPurchasedSketchesCountByBookId(id);
    return drawn;
}

void WeeksDiary::Tell(PlayStatistics& figures) const {
    auto share = [](double part, double whole) { return whole > 0 ? 100 * part / whole : 0; };
    double visits = std::max(_visits, 1) * 60.0;
    if (_lastOrder) figures.Tell("lastOrder", _lastOrder);
    if (_gemCounts) figures.Tell("gems", double(_gems) / _gemCounts);
    if (_onBoard > 0) figures.Tell("crowded", share(_crowded, _onBoard));
    figures.Tell("wished", _wished / visits);
    figures.Tell("missed", _missed / visits);
    figures.Tell("sketches", DrawnSketches());
    figures.Tell("inVain", share(_vainPresents, _allPresents));
}
