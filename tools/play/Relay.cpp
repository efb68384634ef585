#include "tools/play/Relay.h"
#include "Domains/Data/Player/GameState.h"
#include "Domains/Player/PersistentDataManager.h"
#include "Domains/Player/ProtectedSerializationService.h"
#include "app/Options.h"
#include "app/StartAgain.h"
#include "engine/core/Files.h"
#include <fstream>
#include <sstream>
#include <unistd.h>

static constexpr int64_t firstMoment = 1'767'603'600'000; // 2026-01-05T09:00Z

static double ProcessStart() { // seconds between the start of the computer and of this process
    std::ifstream file("/proc/self/stat");
    std::string text;
    std::getline(file, text);
    std::istringstream facts(text.substr(text.rfind(')') + 1));
    for (int i = 0; i < 19; i++) facts >> text;
    double ticks = 0;
    facts >> ticks;
    return ticks / double(sysconf(_SC_CLK_TCK));
}

// When the player's state was saved, or 0 if there is none. A play must not begin earlier.
static int64_t SavedMoment(const Options& options) {
    SetDataFolder(DataFolderFor(options));
    Services services;
    services.Add<ProtectedSerializationService, IAsyncSerializationService>();
    auto state = LoadRecordFrom<GameState>(services.Add<PersistentDataManager, IPersistentDataManager>(),
                                           PlayerDataSaveLocations::Game);
    return state ? state->UpdateTimeUtc : 0;
}

Relay Relay::Taken(const Options& options) {
    if (options.Resumed.empty()) {
        bool chosen = options.Now || !options.Fast;
        return {{}, chosen ? options.Now.value_or(0) : std::max(firstMoment, SavedMoment(options)), ::ProcessStart()};
    }
    Relay relay;
    int line = 0;
    std::istringstream(options.Resumed) >> line >> relay.Now >> relay.ProcessStart;
    relay.Line = line;
    return relay;
}

void Relay::Pass() const {
    std::ostringstream place;
    place << std::fixed << *Line << " " << Now << " " << Clocks::SinceBoot();
    StartAgain({"--resumed", place.str()});
}
