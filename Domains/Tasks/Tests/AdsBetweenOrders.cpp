#include "Domains/Tasks/AdsBetweenOrders.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Popups/Tests/AnyMoment.h"
#include "Domains/Tasks/Tests/Studio.h"
#include "engine/core/Tests/Helpers.h"

namespace {

struct ReadyAds : ClosedMediation {
    int Shown = 0;
    bool InterstitialAdAvailable() const override { return true; }
    bool ShowInterstitial(std::function<void()>, std::function<void()>) override { return ++Shown; }
};

// The first episode has three clients and is the first one with ads.
struct Orders : GameRules, AnyMoment, IMediationConfiguration {
    ::MediationConfiguration Config;
    Services Scope;
    ReadyAds& Ads = Scope.Add<ReadyAds, IMediationManager>();
    const ::MediationConfiguration& MediationConfiguration() const override { return Config; }

    Orders() {
        Scope.Offer<IMediationConfiguration, IFreeMoment>(*this);
        Scope.Add<AdsBetweenOrders>();
        Scope.Start();
        EpisodeSettings episode{.EpisodeId = 1};
        for (int32_t option : {1, 2, 3})
            episode.TaskSettings.push_back({.EpisodeId = 1, .OptionId = option, .CoinsRewards = 1});
        Episodes.Load({{episode}});
        LoadPlayer();
    }
    int Serve(int32_t option, float seconds) { // returns the number of ads until then
        int before = Ads.Shown;
        TasksObserver::FireEvent<TaskEvent::TaskCompleted>(TaskCompleteData{option, {}});
        RunFrames(int(seconds * 60));
        return Ads.Shown - before;
    }
};

} // namespace

TEST_CASE_FIXTURE(Orders, "an ad is shown after a client, if there is a free moment soon") {
    CHECK(Serve(1, 3) == 1);
    IsFree = false;
    CHECK(Serve(1, 10) == 0);
    IsFree = true;
    RunFrames(600);
    CHECK(Ads.Shown == 1); // the ad isn't shown later
    Config.MinimumEpisodeInterstitial = 1;
    CHECK(Serve(1, 10) == 0);
    Config.MinimumEpisodeInterstitial = 0;
    Tasks.MarkTaskComplete(1);
    Tasks.MarkTaskComplete(2);
    CHECK(Serve(3, 10) == 0); // the last one opens the chest
}
