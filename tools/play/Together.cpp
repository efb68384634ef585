#include "tools/play/Commands.h"

static PlayStep BeginAll(PlayCall& call) {
    std::vector<PlayStep> steps;
    while (call.HasMore()) {
        PlayCall one{{}, call.Program, call.Time, call.Statistics, call.Errors};
        auto name = call.Word();
        for (std::string word; call.HasMore() && (word = call.Word()) != "+";) one.Words.push_back(word);
        auto entry = PlayCommands().find(name);
        if (entry == PlayCommands().end() || entry->second.Ask) throw PlayFault("there is no command " + name);
        steps.push_back(entry->second.Start(one));
    }
    return [steps](float seconds) mutable {
        std::erase_if(steps, [=](auto& step) { return !step || step(seconds); });
        return steps.empty();
    };
}

// For things that only happen in the same frame by chance, like a tap and a change that the game makes by itself.
static PlayCommand together("together", "COMMAND + COMMAND...: begins all of them in the same frame", BeginAll);
