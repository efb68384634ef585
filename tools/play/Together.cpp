#include "tools/play/Commands.h"

// What players do by chance, and the game by itself: two things in the same frame.
static PlayCommand
    together("together", "COMMAND + COMMAND...: all of them in one frame", [](PlayCall& call) -> PlayStep {
        std::vector<PlayStep> steps;
        while (call.HasMore()) {
            PlayCall one{{}, call.Program, call.Time, call.Statistics, call.Errors};
            auto name = call.Word();
            for (std::string word; call.HasMore() && (word = call.Word()) != "+";) one.Words.push_back(word);
            auto entry = PlayCommands().find(name);
            if (entry == PlayCommands().end() || entry->second.Ask) throw PlayFault("there is no command " + name);
            steps.push_back(entry->second.Begin ? entry->second.Begin(one) : entry->second.BeginSimple(one));
        }
        return [steps](float seconds) {
            return std::ranges::all_of(steps, [=](auto& step) { return !step || step(seconds); });
        };
    });
