// Commands for the whole application.
#include "app/Program.h"
#include "tools/play/Commands.h"
#include "tools/play/PlayTime.h"

static PlayCommand away("away", "SECONDS: the game is in the background for that time", [](PlayCall& call) -> PlayStep {
    float seconds = call.Number();
    call.Program.Hide(true);
    call.Time.Away(seconds);
    call.Program.Hide(false);
    return {};
});

static PlayCommand setClock("clock", "SECONDS: moves the device clock forward or back", [](PlayCall& call) -> PlayStep {
    call.Time.SetClock(call.Number());
    return {};
});

static PlayCommand restart("restart", "quits and starts again", [](PlayCall&) -> PlayStep { throw PlayRestart{true}; });
static PlayCommand killIt("kill", "ends at once without saving, and starts again",
                          [](PlayCall&) -> PlayStep { throw PlayRestart{false}; });
