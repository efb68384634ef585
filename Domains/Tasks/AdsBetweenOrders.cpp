/*
 * Waits after a completed task for a moment when the player is free, then shows an interstitial. A
 * single task holds that wait, so a new completion replaces the old wait instead of adding a
 * second ad. Counting and saving happen in a callback given to the mediation manager.
 */
#include "Domains/Tasks/AdsBetweenOrders.h"
#include "Domains/Data/Mediation/IMediationOffersDataProvider.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Store/StoreEvent.h"
#include "Domains/Data/Tasks/TaskEvent.h"

void AdsBetweenOrders::Start() {
    TasksObserver::AddListener<TaskEvent::TaskCompleted>(this, [this](const TaskCompleteData& task) {
        // Cancelled even after the last task, so that an ad still waiting from the task before
        // doesn't get in the chest's way.
        _next.Cancel();
        bool isLast = _tasksDataProvider->IsLastTaskInEpisode(task.OptionId); // the chest opens after the last task
        if (!isLast) _next = ShowInterstitial();
    });
}

static void CountInterstitial() {
    Inject<IMediationOffersDataProvider> ads;
    ads->SetCurrentDailyInterstitialAdCount(ads->CurrentDailyInterstitialAdCount() + 1);
    StoreObserver::FireEvent<StoreEvent::MediationInterstitialAdShown>();
    Inject<IPlayerSaveManager>()->SaveProgress(SavePriority::Low, "Interstitial Shown");
}

Task<> AdsBetweenOrders::ShowInterstitial() {
    static constexpr float RewardsFly = 1.5f, Patience = 5;
    // With a minimum of 3, episode 4 is the first with ads.
    int32_t first = _mediationConfiguration->MediationConfiguration().MinimumEpisodeInterstitial + 1;
    if (_tasksDataProvider->CurrentEpisodeId() < first) co_return;
    if (!_mediationManager->InterstitialAdAvailable()) co_return;
    co_await RealSeconds(RewardsFly);
    if (co_await Until([this] { return _moment->Take(Interruption::Disturbs); }, RealSeconds(Patience)))
        _mediationManager->ShowInterstitial(CountInterstitial, {});
}
