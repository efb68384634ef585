#include "Domains/Player/PlayerDataManager.h"
#include "tools/play/Commands.h"

static PlayQuestion played("played", "on|off: whether the game counts as played since its start or the last absence",
                           [](PlayCall& call) {
                               bool expected = call.Word() == "on";
                               if (Inject<PlayerDataManager>()->WasPlayed() != expected)
                                   throw PlayFault(expected ? "only looked at" : "it counts as played");
                           });
