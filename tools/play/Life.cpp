// Commands for what happens to the whole application.
#include "app/Program.h"
#include "tools/play/Commands.h"
#include "tools/play/PlayTime.h"

static PlayCommand away("away", "SECONDS: in the background for so long", [](PlayCall& call) -> PlayStep {
    float seconds = call.Number();
    call.Program.Hide(true);
    call.Time.Away(seconds);
    call.Program.Hide(false);
    return {};
});

static PlayCommand setClock("clock", "SECONDS: sets the device clock forward or back", [](PlayCall& call) -> PlayStep {
    call.Time.SetClock(call.Number());
    return {};
});

static PlayCommand restart("restart", "quits and starts again", [](PlayCall&) -> PlayStep { throw PlayRestart{true}; });
static PlayCommand killIt("kill", "ends at once, saving nothing, and starts again",
                          [](PlayCall&) -> PlayStep { throw PlayRestart{false}; });
