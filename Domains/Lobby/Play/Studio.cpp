#include "tools/play/Machine.h"

// It earns nothing in the studio.
static MachineSkill goesToBoard(MachineTurn::Room, [](MachineHand& hand) { return hand.TapOn("menu/play"); });
