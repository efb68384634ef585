#include "tools/play/Play.h"
#include "app/Program.h"
#include "engine/core/Log.h"
#include "engine/draw/Page.h"
#include "engine/scene/Scenes.h"
#include "platform/remote/LocalRemoteConfiguration.h"
#include "tools/play/Commands.h"
#include "tools/play/Comparison.h"
#include "tools/play/ExpectedErrors.h"
#include "tools/play/PlayTime.h"
#include "tools/play/Recording.h"
#include "tools/play/Relay.h"
#include "tools/play/Script.h"
#include "tools/play/Seen.h"
#include "tools/play/Statistics.h"
#include <iostream>

namespace {

// Plays one script in one process.
class Player {
public:
    Player(const Options& options, const Relay& relay)
        : _options(options), _time(options.Fast, relay.Now), _statistics(relay.ProcessStart),
          _script(options.Play, relay.Line), _program(std::make_unique<Program>(options)) {
        auto& values = *Inject<LocalRemoteConfiguration>();
        values.Replace({{"TimeServers", options.TimeServer.empty() ? "[]" : ToJson(std::vector{options.TimeServer})}});
        if (!options.Record.empty()) _recording.emplace(options.Record, _program->Sounds());
    }

    int Run() {
        try {
            do {
                Frame();
                if (!IsStarting()) break;
                for (auto answer : PlayStarts()) answer();
            } while (true);
            Frame();         // shows it
            while (!Act()) { // the first lines may expect errors of the start
                _errors.Check();
                Frame();
                _errors.Check();
            }
        } catch (const PlayRestart& restart) {
            if (_options.Fast) AwaitWorkers(); // otherwise it would be chance whether the last save is finished
            if (End(restart.Saves)) GoOn();
            return 1;
        } catch (const PlayFault& fault) {
            std::cerr << "On the screen:\n" << SeenAsText() << _script.Place() << "\n  " << fault.what() << "\n";
            return 1;
        }
        return End(true) && !_statistics.Missed ? 0 : 1;
    }

private:
    void Frame() {
        if (_options.Fast) AwaitWorkers();
        else if (!_program->OpenWindow().Listen()) throw PlayFault("the window was closed");
        _statistics.BeginFrame();
        _program->Step(_time.NextStep());
        if (std::exchange(Program::StartsAgain, false)) throw PlayRestart{true};
        _statistics.Stepped();
        if (_recording) _recording->Frame();
        if (_options.Compare) ShowAndCompare(*_program);
        else if (!_options.Fast || _statistics.Measuring()) _program->Show();
        else SetPageLevel(-1); // frames without pixels need no pictures, not even after a shot
        _statistics.Shown();
        if (!_options.Fast) _program->AwaitNextFrame();
    }

    // True until the first line can be played: in its scene, or after an error at the start.
    bool IsStarting() const {
        static const std::string splash = "SplashScreen";
        return Scenes::Current() == splash && _options.Scene != splash && LoggedErrors().empty();
    }

    // Plays lines until a frame has to pass. Returns true at the end of the script.
    bool Act() {
        while (!_step) {
            auto words = _script.Next(_options.Fast);
            if (!words) return _script.Ended();
            if (Begin(std::move(*words))) return false;
        }
        if (_step(float(Clocks::Now(Clock::Game) - _begun))) _step = nullptr;
        return false;
    }

    bool Begin(std::vector<std::string> words) { // false if the next line belongs to the same frame
        auto entry = PlayCommands().find(words[0]);
        if (entry == PlayCommands().end())
            throw PlayFault("there is no command " + words[0] + "; there are:" + AllCommands());
        words.erase(words.begin());
        PlayCall call{{std::move(words)}, *_program, _time, _statistics, _errors};
        _begun = Clocks::Now(Clock::Game);
        if (entry->second.Ask) entry->second.Ask(call);
        else _step = entry->second.Start(call);
        if (call.HasMore()) throw PlayFault("\"" + call.Rest() + "\" is not needed");
        return !entry->second.Ask;
    }

    static std::string AllCommands() {
        std::string all;
        for (auto& [name, entry] : PlayCommands()) all += "\n    " + name + " " + entry.Help;
        return all;
    }

    bool End(bool saves) { // false if the game reported errors while it ended
        if (saves) {
            _program->Quit();
            _program.reset();
        }
        try {
            _errors.Finish();
        } catch (const PlayFault& fault) {
            std::cerr << _script.Place() << "\n  at the end " << fault.what() << "\n";
            return false;
        }
        return true;
    }

    [[noreturn]] void GoOn() {
        _script.HandOver();
        Relay{_script.Number(), _time.Device(), 0}.Pass();
    }

    Options _options;
    PlayTime _time;
    PlayStatistics _statistics;
    ExpectedErrors _errors;
    Script _script;
    std::unique_ptr<Program> _program;
    std::optional<Recording> _recording;
    PlayStep _step;
    double _begun = 0;
};

} // namespace

int Play(const Options& options) {
    Options mine = options;
    if (mine.Fast) mine.Headless = true;
    Relay relay = Relay::Taken(options);
    // Each restart brings other random numbers.
    if (mine.Fast) mine.Seed = mine.Seed.value_or(1) + uint32_t(relay.Line.value_or(0));
    return Player(mine, relay).Run();
}
