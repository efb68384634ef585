// The members of all saved records are listed in SavedRecords.txt, below the version of the game that wrote the list.
#include "Domains/Data/Core/VersionUtils.h"
#include "Domains/Data/Player/GameState.h"
#include "Domains/Data/Player/SavedPart.h"
#include "engine/core/Files.h"

#include <fstream>
#include <sstream>

TEST_CASE("saved records only grow at the end, and only with a higher version of the game") {
    RecordLists now;
    ListRecordsIn<GameState>(now);
    ListRecordsIn<UserData>(now);
    for (auto listPart : ListsOfParts) listPart(now);

    const std::string file = OTTILIE_SOURCE "/Domains/Player/Tests/SavedRecords.txt";
    std::istringstream stored(ReadFile(file).value_or("0.0.0\n"));
    std::string version, name, members;
    std::getline(stored, version);
    auto before = now;
    for (auto& [_, list] : before) list.clear();
    bool hasGrown = false;
    while (stored >> name && std::getline(stored, members)) {
        REQUIRE_MESSAGE((now[name] + " ").starts_with(members + " "),
                        "Saved games have " << name << " with the members" << members << ", but now it has" << now[name]
                                            << ". Put each old member back in its place. If you have renamed it, "
                                               "write its old name behind the new one: NewName AS(\"OldName\")");
        before[name] = members;
        hasGrown |= now[name] != members;
    }
    if (before == now) return;
    REQUIRE_MESSAGE((!hasGrown || VersionUtils::IsVersionGreater(VERSION, version)),
                    "Records have grown, and games of version "
                        << version << " can't read them. Raise the version in CMakeLists.txt.");
    std::string text = VERSION "\n";
    for (auto& [record, list] : now) text += record + list + "\n";
    std::ofstream(file) << text;
    FAIL_CHECK("There are new records or members. " << file << " lists them now: please commit it");
}
