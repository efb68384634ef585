#include "Domains/Data/PiggyBank/IPiggyBankDataProvider.h"
#include "tools/play/Machine.h"

static PlayCommand piggy("piggy", "makes the piggy bank available, as the last sketch does", [](PlayCall&) -> PlayStep {
    Inject<IPiggyBankState>()->SetAvailable(true);
    return {};
});

static PlayCommand resetPiggy("resetpiggy", "as if the piggy bank had never been available",
                              [](PlayWords&) -> PlayStep {
                                  Inject<IPiggyBankState>()->ResetPiggy();
                                  return {};
                              });

static MachineSkill meetsPiggy(MachineTurn::Popup,
                               [](MachineHand& hand) { return hand.TapOn("piggyBankIntro/panel/meet"); });
