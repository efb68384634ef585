#include "Domains/GameBoard/Tests/PlayedBoard.h"
#include "Domains/Networking/NetworkQualityService.h"
#include "Domains/Networking/NetworkingService.h"
#include "engine/core/Tests/Helpers.h"
#include "platform/network/LocalReachability.h"

TEST_CASE("whether a connection is slow depends on the last downloads, or on its type if there were few") {
    struct {
        std::vector<int64_t> BytesPerSecond; // the newest last
        bool IsThere, IsSlow;
    } cases[] = {
        {{}, true, false},
        {{}, false, true},
        {{10'000'000, 10'000'000}, false, true}, // too few downloads
        {{200'000, 200'000, 200'000}, false, false},
        {{110'000, 100'000, 100'000, 100'000}, true, true},
        {{200'000, 200'000, 40'000}, true, true},
        {{200'000, 200'000, 1'000'000}, true, true}, // the speed changes a lot
        {{1'000, 200'000, 200'000, 200'000, 200'000, 200'000, 200'000, 200'000, 200'000, 200'000, 200'000},
         true,
         false},
    };
    for (auto& test : cases) {
        CAPTURE(test.BytesPerSecond.size());
        Services scope;
        auto& network = scope.Add<LocalReachability, IReachabilityVerifier>();
        auto& quality = scope.Add<NetworkQualityService>();
        scope.Start();
        if (!test.IsThere) network.Change(ReachabilityStatus::Offline);
        for (auto bytes : test.BytesPerSecond) quality.TrackDownloadMetric(bytes, 1000);
        CHECK(quality.IsLikelySlowConnection() == test.IsSlow);
    }
}

namespace {
struct Entrance : AskedPopups, ISceneDataProvider {
    SceneType Scene = SceneType::SplashScreen;
    SceneType CurrentScene() const override { return Scene; }
};
} // namespace

TEST_CASE("a start without a network is reported once, after the splash screen, whether it is lost or silent") {
    for (bool isLost : {true, false}) {
        Services scope;
        LogCatcher log;
        Entrance popups;
        auto& network = scope.Add<LocalReachability, IReachabilityVerifier>();
        network.Change(ReachabilityStatus::PendingVerification);
        scope.Offer<IPopupManager, ISceneDataProvider>(popups);
        scope.Add<NetworkingService>();
        scope.Start();
        if (isLost) network.Change(ReachabilityStatus::Offline);
        RunFrames(15 * 60);
        CHECK(popups.Asked.empty());
        popups.Scene = SceneType::BoardScene;
        RunFrames(20 * 60);
        CHECK(popups.Asked == AskedPopups::Types{PopupType::NetworkError});
    }
}
