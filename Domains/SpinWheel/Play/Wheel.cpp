#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/SpinWheel/SpinWheelPopupData.h"
#include "tools/play/Machine.h"

static PlayCommand wheel("wheel", "opens a lucky wheel, as an episode does", [](PlayCall&) -> PlayStep {
    Inject<IPopupManager>()->PresentPopup(PopupType::SpinWheel,
                                          std::make_shared<SpinWheelPopupData>(SpinWheelType::Episodes, "cheat"));
    return {};
});

static MachineSkill spins(MachineTurn::Popup,
                          [](MachineHand& hand) { return hand.TapOn("spinWheel/spin") || hand.TapOn("won/claim"); });
