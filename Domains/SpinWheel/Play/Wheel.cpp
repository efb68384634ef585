#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/SpinWheel/SpinWheelDataProvider.h"
#include "Domains/SpinWheel/SpinWheelPopupData.h"
#include "tools/play/Machine.h"

static PlayStep ShowWheel(PlayWords& words, bool isFake) {
    auto type = SpinWheelType(int(words.Number(float(SpinWheelType::Episodes))));
    if (type < SpinWheelType::Ftue || type > SpinWheelType::Premium) throw PlayFault("there are wheels 1 to 4");
    Inject<IPopupManager>()->PresentPopup(PopupType::SpinWheel,
                                          std::make_shared<SpinWheelPopupData>(type, "cheat", isFake));
    return {};
}

static PlayCommand wheel("wheel", "[TYPE]: opens a lucky wheel, as an episode does",
                         [](PlayWords& words) { return ShowWheel(words, false); });
static PlayCommand fakeWheel("fakewheel", "[TYPE]: the same, but nothing is paid",
                             [](PlayWords& words) { return ShowWheel(words, true); });

static PlayCommand wheelNews("wheelnews", "0 or 1: how far the next wheel is; 1: it is near",
                             [](PlayWords& words) -> PlayStep {
                                 bool isNear = words.Number() > 0;
                                 auto way = Inject<SpinWheelDataProvider>()->CurrentProgression();
                                 if (!way) throw PlayFault("no wheel comes");
                                 Inject<IPopupManager>()->PresentPopup(
                                     PopupType::SpinWheelAlert,
                                     std::make_shared<SpinWheelMessagePopupData>(*way, isNear));
                                 return {};
                             });

static MachineSkill spins(MachineTurn::Popup,
                          [](MachineHand& hand) { return hand.TapOn("spinWheel/spin") || hand.TapOn("won/claim"); });
