#include "tools/play/Machine.h"

static MachineSkill ratesLater(MachineTurn::Popup,
                               [](MachineHand& hand) { return hand.TapOn("rateUs/panel/laterButton"); });
