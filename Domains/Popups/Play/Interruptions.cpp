/*
 * Counts the popups and ads that open without a tap and measures the pause before each. A diary
 * object listens to popup, navigation and ad events from the first call of the play question on.
 * Each later call prints the count so far and fails if a pause was too short or there were too
 * many.
 */
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/scene/Pointer.h"
#include "platform/ads/LocalAds.h"
#include "tools/play/Commands.h"
#include <iostream>

namespace {

// Records what opened without a tap, and what opened too soon.
class VisitDiary : public Owner {
public:
    VisitDiary() {
        Listen(_popups->OnPopupEvent, [this](PopupType type, bool isOpen) {
            // A popup that opens in the moment of a release counts as the player's own doing and
            // isn't noted.
            if (isOpen && !Pointer::JustReleased()) Note(type);
            else if (!isOpen && type == _last) _freeSince = Now();
        });
        UiEventsObserver::AddListener<UIEvents::UiGoToLobby>(this, [this] { _goesHome = true; });
        UiEventsObserver::AddListener<UIEvents::UiGoToBoard>(this, [this] { _goesHome = false; });
        Listen(_ads->Opened, [this](const AdInfo& ad) {
            if (ad.Placement.empty()) Note({});
        });
        Listen(_ads->Closed, [this] {
            // _last is empty after an ad, so this is the counterpart of the popup case above.
            if (!_last) _freeSince = Now();
        });
    }
    void Report(std::optional<int> most) const {
        // The count is printed before anything is thrown, so it can be read even when the question
        // fails.
        std::cout << _count << " interruptions" << std::endl;
        if (!_faults.empty()) throw PlayFault(_faults);
        if (most && _count > *most) throw PlayFault("more interruptions than expected");
    }

private:
    using enum PopupType;
    static double Now() { return double(Clocks::UtcNow()) / 1000; } // seconds, including those in the background
    void Note(std::optional<PopupType> type) {                      // empty: an ad
        // These are counted like others, but no pause is too short for them. Those in the next two
        // lists aren't counted at all.
        static const std::vector<PopupType> belong{EpisodeComplete, HowToPlay, StoryDialog, SpinWheel}, // follow play
            signs{Loading, TransitionLoading, NetworkError, GeneralError, NotEnoughDiskSpace},
            passing{DailyChallengeTaskComplete, SpinWheelAlert}; // play goes on
        if (type && (std::ranges::count(signs, *type) || std::ranges::count(passing, *type))) return;
        // The exchange uses the flag up, so one way home excuses one calendar; the next without a
        // tap is counted.
        if (type == Calendar && std::exchange(_goesHome, false)) return; // the player went to the studio to see it
        // For the first one _freeSince is still 0, so the pause is the whole clock value, far more
        // than a minute.
        double pause = Now() - _freeSince;
        auto name = type ? AnalyticsName(*type) : "ad";
        std::cout << Format("%5.0f s after the one before: ", pause) << name << std::endl;
        ++_count;
        if (pause < 60 && !(type && std::ranges::count(belong, *type))) _faults += name + " came too soon\n";
        _last = type;
        // Until this one closes, the pause counts from its opening. Something that opens above it
        // after 5 s is therefore too soon.
        _freeSince = Now();
    }

    int _count = 0;
    bool _goesHome = false; // the player is on the way to the studio
    std::optional<PopupType> _last;
    double _freeSince = 0;
    std::string _faults;
    Inject<IPopupManager> _popups;
    Inject<LocalAds> _ads;
};

} // namespace

static PlayQuestion
    interruptions("interruptions",
                  "[N]: what has opened without a tap since the first call. Fails if there was less than "
                  "a minute in between (except for chest, story and wheel), or if there were more than N",
                  [](PlayCall& call) {
                      // Being static, the diary begins to listen at the first call, which reports
                      // 0, and lives on for the later ones.
                      static const VisitDiary diary;
                      diary.Report(call.HasMore() ? std::optional(int(call.Number())) : std::nullopt);
                  });
