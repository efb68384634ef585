#include "Domains/Tasks/AdsBetweenOrders.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/GameBoard/Tests/PlayedBoard.h"
#include "Domains/Tutorial/FtueDataProvider.h"
#include "engine/core/Tests/Helpers.h"

namespace {

struct ReadyAds : ClosedMediation {
    int Shown = 0;
    bool InterstitialAdAvailable() const override { return true; }
    bool ShowInterstitial(std::function<void()>, std::function<void()>) override { return ++Shown; }
};
struct OpenPopups : AskedPopups {
    bool IsOpen = false;
    bool IsPresentingAnyPopup() const override { return IsOpen; }
};

// The first episode of three clients; ads may come from it on.
struct Orders : GameRules, IMediationConfiguration {
    ::MediationConfiguration Config;
    OpenPopups Popups;
    Services Scope;
    FtueDataProvider& Lessons = Scope.Add<FtueDataProvider, IFtueDataProvider>();
    ReadyAds& Ads = Scope.Add<ReadyAds, IMediationManager>();
    const ::MediationConfiguration& MediationConfiguration() const override { return Config; }

    Orders() {
        Scope.Offer<IMediationConfiguration>(*this);
        Scope.Offer<IPopupManager>(Popups);
        Scope.Add<AdsBetweenOrders>();
        Scope.Start();
        EpisodeSettings episode{.EpisodeId = 1};
        for (int32_t option : {1, 2, 3})
            episode.TaskSettings.push_back({.EpisodeId = 1, .OptionId = option, .CoinsRewards = 1});
        Episodes.Load({{episode}});
        LoadPlayer();
    }
    int Serve(int32_t option, float seconds, const std::function<void()>& meanwhile = {}) { // ads until then
        int before = Ads.Shown;
        TasksObserver::FireEvent<TaskEvent::TaskCompleted>(TaskCompleteData{option, {}});
        for (int i = 0; i < int(seconds * 60); ++i) {
            if (meanwhile) meanwhile();
            RunFrames(1);
        }
        return Ads.Shown - before;
    }
};

} // namespace

TEST_CASE_FIXTURE(Orders, "an ad comes after a client, but takes nothing out of the player's hands") {
    CHECK(Serve(1, 3) == 1);
    auto drag = [] { InputObserver::FireEvent<InputEvent::Drag>(InputDragData{}); };
    CHECK(Serve(1, 4, drag) == 0);
    CHECK(Serve(1, 3) == 1);
    CHECK(Serve(1, 10, drag) == 0);
    Popups.IsOpen = true;
    CHECK(Serve(1, 10) == 0);
    Popups.IsOpen = false;
    Lessons.SetActiveFtue("FTUE_storage");
    CHECK(Serve(1, 10) == 0);
    Lessons.SetActiveFtue("");
    {
        auto noLessons = Lessons.BlockFtues(); // a chest is open
        CHECK(Serve(1, 10) == 0);
    }
    Config.MinimumEpisodeInterstitial = 1;
    CHECK(Serve(1, 10) == 0);
    Config.MinimumEpisodeInterstitial = 0;
    Tasks.MarkTaskComplete(1);
    Tasks.MarkTaskComplete(2);
    CHECK(Serve(3, 10) == 0); // the last one leads to the chest
}
