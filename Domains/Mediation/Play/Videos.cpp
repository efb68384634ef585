// Videos for scripts, as long as the game has no ads.
#include "Domains/Mediation/ClosedMediation.h"
#include "engine/scene/Object.h"
#include "tools/play/Commands.h"

namespace {

// A video fills the screen for a while, as a real one does. Then it pays, or breaks off and nobody is told.
class PlayedVideos : public ClosedMediation {
public:
    explicit PlayedVideos(bool pays) : _pays(pays) {}
    bool IsRewardedAdAvailable(const std::string&) const override { return true; }
    bool ShowRewardedVideoByKey(RewardHandler rewarded, const std::string& placement) override {
        static constexpr float VideoSeconds = 2, RewardDelay = 0.15f;
        auto screen = Instantiate("played/video");
        After(RealSeconds(VideoSeconds), [screen] { Destroy(screen); });
        if (!_pays) return true;
        After(RealSeconds(VideoSeconds + RewardDelay), [this, rewarded, placement] {
            if (rewarded) rewarded(placement);
            OnRvAdWatched();
        });
        return true;
    }

private:
    bool _pays;
};

void OpenVideos(const std::string& kind) {
    static Services* open = nullptr;
    delete std::exchange(open, nullptr);
    if (kind != "none") {
        open = new Services;
        open->Add<PlayedVideos, IMediationManager, IMediationBannerController>(kind == "paid");
        open->Start();
    }
    for (auto* ads : Services::All<IMediationManager>()) ads->OnRvAdAvailable({kind != "none"});
}

} // namespace

static PlayCommand videos("videos", "paid, broken or none: what happens to who wants to watch one",
                          [](PlayCall& call) -> PlayStep {
                              auto kind = call.Word();
                              if (kind != "paid" && kind != "broken" && kind != "none")
                                  throw PlayFault("videos are paid, broken or none; not " + kind);
                              OpenVideos(kind);
                              return {};
                          });
