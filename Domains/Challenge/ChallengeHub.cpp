#include "Domains/Challenge/ChallengeHub.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/PiggyBank/IPiggyBankDataProvider.h"
#include "Domains/Data/Sketchbook/SketchbookEvent.h"
#include "Domains/Data/Tasks/TaskEvent.h"

static void Tell(ChallengeType type, int32_t delta = 1) {
    if (delta > 0) ChallengeObserver::FireEvent<ChallengeEvent::ChallengeUpdated>(ChallengeUpdateData{type, delta});
}

void ChallengeHub::Start() {
    ListenToBoard();
    ListenToSketchbook();
    TasksObserver::AddListener<TaskEvent::TaskCompleted>(
        this, [](const TaskCompleteData&) { Tell(ChallengeType::CompleteTasks); });
    TasksObserver::AddListener<TaskEvent::EpisodeCompleted>(this,
                                                            [](int32_t) { Tell(ChallengeType::CompleteEpisodes); });
    PiggyBankObserver::AddListener<PiggyBankEvent::PiggySmash>(
        this, [](int32_t count) { Tell(ChallengeType::SmashPiggy, count); });
    Listen(_balance->OnCurrencyUpdated, &ChallengeHub::OnCurrencyUpdated);
    Listen(_mediationManager->OnRvAdWatched, [] { Tell(ChallengeType::WatchRV); });
}

void ChallengeHub::ListenToBoard() {
    Listen(_gridDataProvider->ItemSpawned, [this](const GridItemPtr&, Int2, Int2 source) {
        if (std::dynamic_pointer_cast<CaseGridItem>(_gridDataProvider->GetItemAt(source)))
            Tell(ChallengeType::SpawnItems);
    });
    Listen(_gridDataProvider->ItemsMerged, [](Int2, Int2, const GridItemPtr&) { Tell(ChallengeType::CompleteMerges); });
    ItemObserver::AddListener<ItemEvent::ItemBoosterActivated>(this, &ChallengeHub::OnBoosterActivated);
}

void ChallengeHub::ListenToSketchbook() {
    using enum SketchbookEvent;
    SketchbookObserver::AddListener<SketchbookBuySketch>(
        this, [](const SketchBookSettings&) { Tell(ChallengeType::DesignSketches); });
    SketchbookObserver::AddListener<SketchbookBuyRedesignSketch>(
        this, [](const SketchBookSettings&) { Tell(ChallengeType::RedesignSketches); });
    SketchbookObserver::AddListener<SketchbookOutfitComplete>(
        this, [](const SketchBookPageStatusDetails&) { Tell(ChallengeType::CompleteOutfits); });
    SketchbookObserver::AddListener<SketchbookAlbumCompleted>(
        this, [](const SketchBookState&) { Tell(ChallengeType::CompleteSketchbook); });
}

void ChallengeHub::OnCurrencyUpdated(CurrencyType currency, int32_t delta) {
    if (currency == CurrencyType::Coins)
        Tell(ChallengeType::CollectCoins, delta), Tell(ChallengeType::SpendCoins, -delta);
    if (currency == CurrencyType::Gems) Tell(ChallengeType::SpendGems, -delta);
    if (currency == CurrencyType::Xp) Tell(ChallengeType::CollectStars, delta);
}

void ChallengeHub::OnBoosterActivated(const GridItemPtr& booster) {
    static const std::map<ItemCollectionType, ChallengeType> Kinds = {
        {ItemCollectionType::CaseBoosters, ChallengeType::UseCaseBoosters},
        {ItemCollectionType::TimeSkipBoosters, ChallengeType::UseTimeSkipBoosters},
        {ItemCollectionType::UnlimitedEnergyBooster, ChallengeType::UseUnlimitedEnergyBoosters},
        {ItemCollectionType::ItemRankBooster, ChallengeType::UseRankUpBoosters}};
    if (!booster) return;
    auto kind = Kinds.find(booster->ConfigData().ItemCollectionType);
    if (kind != Kinds.end()) Tell(kind->second);
}
