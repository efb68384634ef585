#pragma once

class ExpectedErrors;
class PlayStatistics;
class PlayTime;
class Program;

// A line of the script failed. The play ends there.
struct PlayFault : std::runtime_error {
    using runtime_error::runtime_error;
};

// Ends the process. A new one continues with the next line and the same data.
struct PlayRestart {
    bool Saves; // true: saves the game first, as if the player closed it
};

// The words after a command.
struct PlayWords {
    std::vector<std::string> Words; // the words that no function has taken yet

    bool HasMore() const { return !Words.empty(); }
    std::string Word();            // throws a PlayFault if there is none
    float Number();                // takes the next word
    float Number(float otherwise); // `otherwise` if there is none
    std::string Rest();            // takes all remaining words
    // The point in the world for "10,20", "menu/play", or a feature's place like "cell 2,4".
    Vec2 Where(bool touches = true);
};

// One line of a script.
struct PlayCall : PlayWords {
    ::Program& Program;
    PlayTime& Time;
    PlayStatistics& Statistics;
    ExpectedErrors& Errors;
};

// The rest of a command. Called in each frame with the game seconds since the command began, until it returns true.
using PlayStep = std::function<bool(float seconds)>;

// A command for scripts. Each feature has its own in Domains/<Feature>/Play/*.cpp, as static objects:
//     static PlayCommand tidy("tidy", "tidies up the board", [](PlayCall&) -> PlayStep { ...; return {}; });
// One frame passes before the next line.
struct PlayCommand {
    using Begin = PlayStep (*)(PlayCall&);
    using Simple = PlayStep (*)(PlayWords&); // works without a script, so the developer panel can use it, too
    PlayCommand(std::string name, std::string help, Begin begin);
    PlayCommand(std::string name, std::string help, Simple begin);
};

// Reports what a command has found out. Scripts print it, the developer panel shows it.
void Answer(const std::string& text);
const std::string& LastAnswer();

// A command that only looks at the game. The next line sees the same frame.
struct PlayQuestion {
    PlayQuestion(std::string name, std::string help, void (*ask)(PlayCall&));
};

// A kind of place that scripts can touch. The word after its name says which place. Throws a PlayFault if there is
// none.
struct PlayPlace {
    using Find = Vec2 (*)(const std::string& which);
    PlayPlace(std::string name, Find find);
};

// Answers what the game asks players at its start, for scripts that begin after it. Called in each frame of the start.
struct PlayStart {
    explicit PlayStart(void (*answer)());
};
const std::vector<void (*)()>& PlayStarts();

struct PlayEntry {
    std::string Help;
    PlayCommand::Begin Begin = nullptr;
    void (*Ask)(PlayCall&) = nullptr;
    PlayCommand::Simple BeginSimple = nullptr;

    PlayStep Start(PlayCall& call) const { return Begin ? Begin(call) : BeginSimple(call); }
};
const std::map<std::string, PlayEntry>& PlayCommands();
