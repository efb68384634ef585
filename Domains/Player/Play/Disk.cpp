// Commands for what can happen to the player's files.
#include "engine/core/Files.h"
#include "engine/core/Tests/TestFolder.h"
#include "tools/play/Commands.h"

static PlayCommand disk("disk", "full|free: whether new files find room", [](PlayCall& call) -> PlayStep {
    static std::optional<SmallDisk> small;
    std::string state = call.Word();
    if (state != "full" && state != "free") throw PlayFault("disk: " + state + " should be full or free");
    if (state == "full") small.emplace(0);
    else small.reset();
    return {};
});

static PlayQuestion damage("damage", "FILE: a bit of that file in the player's folder turns over", [](PlayCall& call) {
    auto file = DataFolder() / call.Rest();
    auto bytes = ReadFile(file);
    if (!bytes || bytes->empty()) throw PlayFault("there is nothing in " + file.string());
    (*bytes)[bytes->size() / 2] ^= 1;
    WriteFile(file, *bytes);
});

static PlayQuestion lock("lock", "FILE: that file in the player's folder can't be opened", [](PlayCall& call) {
    auto file = DataFolder() / call.Rest();
    AwaitWorkers(); // a worker may be writing this file
    rename(file, file.string() + ".locked");
    create_symlink(file.filename(), file); // a link to itself can't be opened
});
static PlayQuestion unlock("unlock", "FILE: it can be opened again", [](PlayCall& call) {
    auto file = DataFolder() / call.Rest();
    rename(file.string() + ".locked", file);
});
