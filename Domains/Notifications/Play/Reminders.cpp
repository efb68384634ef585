#include "platform/reminders/Reminders.h"
#include "tools/play/Commands.h"

static PlayCommand reminder("reminder", "NUMBER: the player taps this reminder on the desktop",
                            [](PlayCall& call) -> PlayStep {
                                Reminders::TellTapped(int32_t(call.Number()));
                                return {};
                            });
