// The machine visits the studio once a day if something is waiting there.
#include "Domains/Data/Core/TimeUtils.h"
#include "tools/play/Machine.h"

static MachineSkill goesToStudio(MachineTurn::Gifts, [](MachineHand& hand) {
    static int64_t lastVisit = 0;
    int64_t today = Clocks::UtcNow() / (1000 * int64_t(TimeUtils::SecondsInADay));
    if (lastVisit == today || !hand.TapOn("footer/studio/badge")) return false;
    lastVisit = today;
    return true;
});

static MachineSkill goesToBoard(MachineTurn::Room, [](MachineHand& hand) { return hand.TapOn("menu/play"); });
