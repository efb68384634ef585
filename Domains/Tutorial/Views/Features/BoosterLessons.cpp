// The four boosters. Players get each as a present when it helps most.
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Configs/SpecialItemIds.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"
#include "Domains/Tutorial/Views/Lessons.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"

namespace {

struct BoosterLesson {
    const char* Key;
    const char* After; // the lesson that has to be done before
    int32_t ItemId;
    FeatureType Feature;
    int Texts;
    const char* Name;     // the booster's name in reports
    const char* KnownKey; // set for players who have used one
    // Returns the item to drop the booster on, or null if the booster is tapped. Empty: it wouldn't help now. Called
    // with an empty case when the player has tapped it, and with null whenever the board has changed.
    std::optional<GridItemPtr> (*FindTarget)(const GridItemPtr& emptyCase);
    bool (*StillHelps)(const GridItemPtr& target);
    void (*Prepare)(LessonScope&) = nullptr; // called when the booster is on the board
    bool ComesOnce = false;                  // true: the lesson never returns, even if the booster wasn't used
};

class BoosterTutorialHandler : public BaseTutorialHandler {
public:
    explicit BoosterTutorialHandler(const BoosterLesson* booster)
        : BaseTutorialHandler({booster->After}), _booster(*booster) {}
    int32_t MinEpisode() const override {
        return _ftueDataProvider->GetEpisodeReleaseForFeature(_booster.Feature).value_or(0);
    }
    void SetTriggers() override {
        ItemObserver::AddListener<ItemEvent::ItemCaseOutOfItems>(this, [this](const GridItemPtr& tapped) {
            if (FindTarget(tapped)) StartTutorial();
        });
    }
    bool IsItsMoment() override { return FindTarget(nullptr); }

    Task<bool> Teach() override {
        Report("FTUE_booster_started");
        Give();
        if (!Booster() && HasGift()) co_await OpenGift();
        auto booster = Booster();
        if (!booster && HasGift()) { // the gift couldn't be opened now
            if (_gridDataProvider->IsGridFull())
                LogWarning(Format("failed to spawn %s: the board is full", _booster.Name), LogTag);
            co_return false;
        }
        if (_booster.ComesOnce) _ftueDataProvider->CompleteByKey(Key());
        if (!booster) LogInfo(Format("%s tutorial data mismatch: the booster is gone", _booster.Name), LogTag);
        else if (!co_await Use(booster)) co_return false;
        Report("FTUE_booster_complete");
        _player->CompleteByKey(_booster.KnownKey);
        co_return true;
    }

private:
    static constexpr const char* LogTag = "BoosterTutorialHandler";

    bool FindTarget(const GridItemPtr& emptyCase) {
        auto target = _gridDataProvider->IsGridFull() ? std::nullopt : _booster.FindTarget(emptyCase);
        if (target) _target = *target;
        return bool(target);
    }
    GridItemPtr Booster() const { return _gridDataProvider->FindItemWithId(_booster.ItemId); }
    bool HasGift() const { return _gifts->HasGift(_booster.ItemId); }
    void Report(const char* event) const {
        LogGameEvent(event, {{"episode_number", _tasks->CurrentEpisodeId()}, {"booster_name", _booster.Name}});
    }

    // Only once, even if the lesson starts again.
    void Give() {
        auto given = std::string(_booster.Name) + "_gifted";
        if (_ftueDataProvider->IsCompletedKey(given)) return;
        _ftueDataProvider->CompleteByKey(given);
        ItemObserver::FireEvent<ItemEvent::ItemGiftAdded>(_booster.ItemId);
    }

    // Players may have more such gifts. One is enough.
    Task<> OpenGift() {
        _scope->BlockPopups();
        _scope->Hold(_gifts->PutFirst(_booster.ItemId));
        _scope->PlaceSpawns(
            [this](const ItemConfig& gift) { return gift.ID == _booster.ItemId ? FindCell() : std::nullopt; });
        if (!co_await ShowGifts(Format("FTUE_booster_started_%d", _booster.Texts))) co_return;
        co_await When([this] { return Booster() || !HasGift() || _gridDataProvider->IsGridFull(); });
        _scope->GiveBack();
    }
    std::optional<Int2> FindCell() {
        if (_target) return FindRoomBeside(_target);
        auto free = _gridDataProvider->GetEmptyCells();
        auto first = std::ranges::min_element(free, {}, [](Int2 cell) { return std::pair(-cell.Y, cell.X); });
        return first == free.end() ? std::nullopt : std::optional(*first);
    }

    Task<bool> Use(GridItemPtr booster) {
        _scope->BlockPopups();
        co_await When([&] { return booster->Interactable; }); // while it flies, it can't be tapped
        std::vector<GridItemPtr> way = {booster};
        if (_target) way.push_back(_target);
        if (_booster.Prepare) _booster.Prepare(*_scope);
        _scope->ShowOnly(way, Format("FTUE_booster_complete_%d", _booster.Texts));
        auto isThere = [](const GridItemPtr& item) { return bool(Spot(item)()); };
        co_await When([&] { return !isThere(booster) || !isThere(way.back()) || !_booster.StillHelps(_target); });
        co_return !isThere(booster);
    }

    const BoosterLesson& _booster;
    GridItemPtr _target;
    Inject<IOneTimeBool> _player;
    Inject<IGiftsDataProvider> _gifts;
    Inject<ITasksDataProvider> _tasks;
};

// ---- when a booster helps

bool IsEmpty(const GridItemPtr& item) {
    auto waiting = std::dynamic_pointer_cast<CaseGridItem>(item);
    return waiting && waiting->IsEmpty();
}

std::optional<GridItemPtr> FindEmptyCase(const GridItemPtr& tapped) {
    return IsEmpty(tapped) ? std::optional(tapped) : std::nullopt;
}

// All cases that the clients need are empty.
std::optional<GridItemPtr> FindAllEmpty(const GridItemPtr& tapped) {
    auto cases = Inject<ITasksDataProvider>()->GetGridCasesForActiveTasks();
    bool helps = tapped && !cases.empty() && std::ranges::all_of(cases, IsEmpty);
    return helps ? std::optional(GridItemPtr()) : std::nullopt;
}
bool IsAnyCharging(const GridItemPtr&) {
    return !Inject<IGridDataProvider>()
                ->GetGridItems<CaseGridItem>([](auto& item) { return item.IsEmpty() && item.CurrentTime() > 0; })
                .empty();
}

std::optional<GridItemPtr> FindAllFull(const GridItemPtr& tapped) {
    auto cases = Inject<IGridDataProvider>()->GetGridItems<CaseGridItem>();
    bool helps = !tapped && !cases.empty() &&
                 std::ranges::all_of(cases, [](auto& item) { return item->Available() && item->IsFull(); });
    return helps ? std::optional(GridItemPtr()) : std::nullopt;
}

// Cases need no energy for a minute, and that minute doesn't begin until the battery is tapped.
void FreeEnergy(LessonScope& scope) {
    scope.Hold(PauseEnergy());
    UnlimitedCurrencyData minute{CurrencyType::Energy, true, 1, false};
    CurrencyObserver::FireEvent<CurrencyEvent::CurrencyUnlimited>(minute);
    scope.Lift(Scenes::Root()->Find("header/bars/energy"));
}

// A thing that no client wants. The episode that introduces the wand has its own.
std::optional<GridItemPtr> FindThingForWand(const GridItemPtr& tapped) {
    int32_t episode = Inject<ITasksDataProvider>()->CurrentEpisodeId();
    bool isFirst = episode == Inject<IFtueDataProvider>()->GetEpisodeReleaseForFeature(FeatureType::RankUpBooster);
    if (tapped) return {};
    for (auto& item : Inject<IGridDataProvider>()->FindItemsWithId(isFirst ? SpecialItemIds::BlowDryerID
                                                                           : SpecialItemIds::SweaterID))
        if (item->TaskReadyStatus() == ItemTaskReadyStatus::NotReady) return item;
    return {};
}

bool Always(const GridItemPtr&) { return true; }

constexpr const char *CaseBoosted = "case_boosted", *Refilled = IFtueDataProvider::RefilledFirstCaseKey;
using Player = PlayerCommonKeys;

const BoosterLesson Boosters[] = {
    {CaseBoosted, Refilled, SpecialItemIds::CaseBoosterID, FeatureType::CaseBooster, 1, "case_booster",
     Player::CaseBoostedKey, FindEmptyCase, IsEmpty},
    {"time_booster_finished", CaseBoosted, SpecialItemIds::TimeSkip30MinBoosterID, FeatureType::TimeSkipBooster, 2,
     "time_skip_booster", Player::FirstCollectedTimerKey, FindAllEmpty, IsAnyCharging},
    {"energy_booster_finished", CaseBoosted, SpecialItemIds::UnlimitedEnergyBoosterID,
     FeatureType::UnlimitedEnergyBooster, 3, "unlimited_energy_booster", Player::FirstCollectedUnlimitedEnergyKey,
     FindAllFull, Always, FreeEnergy, true},
    {"rank_booster_finished", Refilled, SpecialItemIds::RankUpBoosterID, FeatureType::RankUpBooster, 4,
     "rank_up_booster", Player::FirstCollectedRankUpKey, FindThingForWand, Always},
};

} // namespace

void AddBoosterLessons(Services& services) {
    for (auto& booster : Boosters) AddLesson<BoosterTutorialHandler>(services, booster.Key, &booster);
}
