#pragma once

class ExpectedErrors;
class PlayStatistics;
class PlayTime;
class Program;

// Something in a script did not hold: the play ends there.
struct PlayFault : std::runtime_error {
    using runtime_error::runtime_error;
};

// The process ends here, and a new one goes on with the next line and the same data.
struct PlayRestart {
    bool Saves; // as when the player quits
};

// What stands behind a command.
struct PlayWords {
    std::vector<std::string> Words; // taken from the front

    bool HasMore() const { return !Words.empty(); }
    std::string Word();              // a missing one is a fault
    float Number();                  // the next word
    float Number(float otherwise);   // or this, when there is none
    std::string Rest();              // all remaining words
    Vec2 Where(bool touches = true); // "10,20", "playButton", or a place of a feature like "cell 2,4"; in the world
};

// One line of a script.
struct PlayCall : PlayWords {
    ::Program& Program;
    PlayTime& Time;
    PlayStatistics& Statistics;
    ExpectedErrors& Errors;
};

// What is left to do after a command began: asked once a frame, with the game seconds since then, until it says true.
using PlayStep = std::function<bool(float seconds)>;

// A command for scripts. Each feature brings its own in Domains/<Feature>/Play/*.cpp, as a static object:
//     static PlayCommand tidy("tidy", "tidies up the board", [](PlayCall&) -> PlayStep { ...; return {}; });
// One frame passes between it and the next line.
struct PlayCommand {
    using Begin = PlayStep (*)(PlayCall&);
    using Simple = PlayStep (*)(PlayWords&); // needs no script: the developer panel has it, too
    PlayCommand(std::string name, std::string help, Begin begin);
    PlayCommand(std::string name, std::string help, Simple begin);
};

// What a command has found out: a script prints it, the developer panel shows it.
void Answer(const std::string& text);
const std::string& LastAnswer();

// A command that only looks: the next line still sees the same frame.
struct PlayQuestion {
    PlayQuestion(std::string name, std::string help, void (*ask)(PlayCall&));
};

// A place that scripts can touch: the word behind its name tells which one. Throws a PlayFault when there is none.
struct PlayPlace {
    using Find = Vec2 (*)(const std::string& which);
    PlayPlace(std::string name, Find find);
};

// What the start of the game asks the player, answered for a script that begins behind it. Called in each frame of the
// start.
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
