#include "Domains/Data/Popups/IPopupManager.h"
#include "engine/scene/Pointer.h"
#include "platform/ads/LocalAds.h"
#include "tools/play/Commands.h"
#include <iostream>

namespace {

// Writes down what opened without a tap, and what came too soon.
class VisitDiary : public Owner {
public:
    VisitDiary() {
        Listen(_popups->OnPopupEvent, [this](PopupType type, bool isOpen) {
            if (isOpen && !Pointer::WentUp()) Note(type);
            else if (!isOpen && type == _last) _freeSince = Clocks::Now(Clock::Game);
        });
        Listen(_ads->Opened, [this](const AdInfo& ad) {
            if (ad.Placement.empty()) Note({});
        });
        Listen(_ads->Closed, [this] {
            if (!_last) _freeSince = Clocks::Now(Clock::Game);
        });
    }
    void Tell(std::optional<int> most) const {
        std::cout << _count << " interruptions" << std::endl;
        if (!_faults.empty()) throw PlayFault(_faults);
        if (most && _count > *most) throw PlayFault("that is too many");
    }

private:
    using enum PopupType;
    void Note(std::optional<PopupType> type) {                                               // none: an ad
        static const std::vector<PopupType> belong{EpisodeComplete, StoryDialog, SpinWheel}, // to what the player did
            signs{Loading, TransitionLoading, NetworkError, GeneralError, NotEnoughDiskSpace},
            passing{DailyChallengeTaskComplete, SpinWheelAlert}; // play goes on
        if (type && (std::ranges::count(signs, *type) || std::ranges::count(passing, *type))) return;
        double pause = Clocks::Now(Clock::Game) - _freeSince;
        auto name = type ? AnalyticsName(*type) : "ad";
        std::cout << Format("%5.0f s after the one before: ", pause) << name << std::endl;
        ++_count;
        if (pause < 60 && !(type && std::ranges::count(belong, *type))) _faults += name + " came too soon\n";
        _last = type;
        _freeSince = Clocks::Now(Clock::Game);
    }

    int _count = 0;
    std::optional<PopupType> _last;
    double _freeSince = -1e9; // game seconds
    std::string _faults;
    Inject<IPopupManager> _popups;
    Inject<LocalAds> _ads;
};

} // namespace

static PlayQuestion interruptions("interruptions",
                                  "[N]: what has come without a tap since the first call: a minute between two, but "
                                  "for chest, story and wheel, and so many at most",
                                  [](PlayCall& call) {
                                      static const VisitDiary diary;
                                      diary.Tell(call.HasMore() ? std::optional(int(call.Number())) : std::nullopt);
                                  });
