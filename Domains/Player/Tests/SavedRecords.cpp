// The members of all saved records are listed in SavedRecords.txt, below the version of the game that wrote the list.
#include "Domains/Data/Core/VersionUtils.h"
#include "Domains/Data/Player/GameState.h"
#include "Domains/Data/Player/Visits.h"
#include "Domains/Popups/Views/FreeMoment.h"
#include "engine/core/Files.h"

#include <sstream>

using RecordLists = std::map<std::string, std::string>; // the members by the record's name

static void ListRecord(const RecordType& record, RecordLists& lists) {
    auto& members = lists[std::string(record.Name)];
    for (auto& field : record.Fields)
        if (field.Saved) members += " " + std::string(field.JsonName.empty() ? field.Name : field.JsonName);
}

template <class T> static void ListRecordsIn(RecordLists& lists) {
    if constexpr (IsRecord<T>) {
        if (lists.contains(std::string(RecordOf<T>().Name))) return;
        ListRecord(RecordOf<T>(), lists);
        if constexpr (requires { typename T::RecordBase; }) ListRecordsIn<typename T::RecordBase>(lists);
        T sample{};
        sample.Listed([&]<class... Members>(const char*, Members&...) { (ListRecordsIn<Members>(lists), ...); });
    } else if constexpr (requires { typename T::mapped_type; }) ListRecordsIn<typename T::mapped_type>(lists);
    else if constexpr (requires { typename T::element_type; }) ListRecordsIn<typename T::element_type>(lists);
    else if constexpr (requires { typename T::value_type; }) ListRecordsIn<typename T::value_type>(lists);
}

TEST_CASE("saved records only grow at the end, and only with a higher version of the game") {
    RecordLists now;
    ListRecordsIn<GameState>(now);
    ListRecordsIn<UserData>(now);
    ListRecordsIn<VisitsSaveData>(now);
    ListRecordsIn<WaitingPopupsSaveData>(now);

    const std::string file = OTTILIE_SOURCE "/Domains/Player/Tests/SavedRecords.txt";
    std::istringstream stored(ReadFile(file).value_or("0.0.0\n"));
    std::string version, name, members;
    std::getline(stored, version);
    auto before = now;
    for (auto& [_, list] : before) list.clear();
    while (stored >> name && std::getline(stored, members)) {
        CAPTURE(name);
        CAPTURE(members);
        CHECK_MESSAGE((now[name] + " ").starts_with(members + " "), "a member was removed, renamed or moved");
        before[name] = members;
    }
    if (before == now) return;
    REQUIRE_MESSAGE(VersionUtils::IsVersionGreater(VERSION, version),
                    "Records have grown, and games of version "
                        << version << " can't read them. Raise the version in CMakeLists.txt.");
    std::string text = VERSION "\n";
    for (auto& [record, list] : now) text += record + list + "\n";
    WriteFile(file, text);
    FAIL_CHECK("Records have grown. " << file << " is up to date now: please commit it");
}
