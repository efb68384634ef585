#include "tools/play/Machine.h"
#include "tools/play/Seen.h"

// A badge appears while a present is waiting in the studio.
static MachineSkill goesToStudio(MachineTurn::Gifts,
                                 [](MachineHand& hand) { return hand.TapOn("footer/studio/badge"); });

// The studio greets players soon after they have come. So the machine waits for that before it taps "PLAY".
static MachineSkill goesToBoard(MachineTurn::Room, [](MachineHand& hand) {
    static constexpr float Greeting = 2; // seconds
    static int touches = 0;
    auto play = FindSeen("menu/play");
    if (!play || !IsReachable(*play)) return false;
    bool hasWaited = std::exchange(touches, hand.Touches()) == hand.Touches();
    if (hasWaited) return hand.TapOn("menu/play");
    hand.Wait(Greeting);
    return true;
});
