/*
 * Registers play commands that open the wheel's popups by hand, and a skill that plays the wheel.
 * The first two commands take a wheel type and share ShowWheel. The other two take a place in the
 * game and share WayToWheel, which asks SpinWheelDataProvider for the next wheel. A type out of
 * range, or a place without a next wheel, ends in a PlayFault before a popup opens.
 */
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/SpinWheel/SpinWheelDataProvider.h"
#include "Domains/SpinWheel/SpinWheelPopupData.h"
#include "tools/play/Machine.h"

static PlayStep ShowWheel(PlayWords& words, bool isFake) {
    auto type = SpinWheelType(int(words.Number(float(SpinWheelType::Episodes))));
    // The cast takes any number, so this check keeps types outside Ftue to Premium from the popup.
    if (type < SpinWheelType::Ftue || type > SpinWheelType::Premium) throw PlayFault("Invalid Wheel Type input.");
    // Not queued, so that a second call doesn't open a second wheel.
    Inject<IPopupManager>()->PresentAbove(PopupType::SpinWheel,
                                          std::make_shared<SpinWheelPopupData>(type, "cheat", isFake));
    return {};
}

static PlayCommand wheel("wheel", "[TYPE]: opens a lucky wheel, as an episode does",
                         [](PlayWords& words) { return ShowWheel(words, false); });
static PlayCommand fakeWheel("fakewheel", "[TYPE]: as wheel, but pays nothing",
                             [](PlayWords& words) { return ShowWheel(words, true); });

// The progress in the given episode after the last wheel in another one. Without numbers, this player's progress.
struct WayToWheel {
    // Members are initialized in this order, so the words are read in it too: "wheelnews 1 20 15"
    // gives Episode 20 and LastSpin 15. Swapping the two fields would swap their numbers.
    int32_t Episode, LastSpin;
    SpinWheelEpisodeProgression Step;

    explicit WayToWheel(PlayWords& words)
        : Episode(int32_t(words.Number(float(Inject<ICurrentEpisode>()->CurrentEpisodeId())))),
          LastSpin(int32_t(words.Number(float(Inject<IPlayerBehavior>()->History().LastCompletedSpinEpisodeId)))) {
        auto step = Inject<SpinWheelDataProvider>()->GetWheelProgressionFor(Episode, LastSpin);
        if (!step)
            throw PlayFault(Format("No Spin Wheel Progression found for Episode ID %d and Last Spin Episode ID %d",
                                   int(Episode), int(LastSpin)));
        Step = *step;
    }
};

static PlayCommand wheelNews("wheelnews", "0|1 [EPISODE LAST]: shows how far the next wheel is; 1: as if it were near",
                             [](PlayWords& words) -> PlayStep {
                                 // Must be read before WayToWheel, which takes the words after it.
                                 bool isNear = words.Number() > 0;
                                 WayToWheel way(words);
                                 Inject<IPopupManager>()->PresentPopup(
                                     PopupType::SpinWheelAlert,
                                     std::make_shared<SpinWheelMessagePopupData>(way.Step, way.Episode, isNear));
                                 return {};
                             });

static PlayCommand wheelOf("earnwheel", "[EPISODE LAST]: opens the next wheel after LAST for a player in EPISODE",
                           [](PlayWords& words) -> PlayStep {
                               Inject<IPopupManager>()->PresentPopup(
                                   PopupType::SpinWheel,
                                   std::make_shared<SpinWheelPopupData>(WayToWheel(words).Step.SpinWheelType, "cheat"));
                               return {};
                           });

// The claim is tried only if tapping the spin button fails, so one turn makes at most one of the
// two taps.
static MachineSkill spins(MachineTurn::Popup,
                          [](MachineHand& hand) { return hand.TapOn("spinWheel/spin") || hand.TapOn("won/claim"); });
