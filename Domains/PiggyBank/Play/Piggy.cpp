#include "Domains/Data/PiggyBank/IPiggyBankDataProvider.h"
#include "tools/play/Machine.h"

static PlayCommand piggy("piggy", "opens the piggy bank to the player, as the last sketch does",
                         [](PlayCall&) -> PlayStep {
                             Inject<IPiggyBankState>()->SetAvailable(true);
                             return {};
                         });

static PlayCommand resetPiggy("resetpiggy", "the piggy bank was never there", [](PlayWords&) -> PlayStep {
    Inject<IPiggyBankState>()->ResetPiggy();
    return {};
});

static MachineSkill meetsPiggy(MachineTurn::Popup,
                               [](MachineHand& hand) { return hand.TapOn("piggyBankIntro/panel/meet"); });
