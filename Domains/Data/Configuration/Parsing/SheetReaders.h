#pragma once
#include "Domains/Data/Common/RecordValues.h"
#include "engine/core/Sheet.h"

using SheetFaults = std::vector<std::string>;
using RemoteValues = std::map<std::string, std::string>;

// One file in content/sheets and what it says, in the form that a server would send: the members of a configuration
// record, each under its own name.
struct SheetReader {
    std::string_view File;
    RemoteValues (*Read)(const Sheet& sheet, SheetFaults& faults); // nullptr: nothing in the game reads it yet
};

// Every sheet of the game. A new reader takes its place with one line.
std::span<const SheetReader> SheetReaders();
Sheet OpenSheet(std::string_view file); // throws when it is missing

// What a reader is made of: Parse gives the whole configuration record of the sheet. Members that the sheet leaves at
// their defaults have no value.
template <auto Parse> RemoteValues Exported(const Sheet& sheet, SheetFaults& faults) {
    auto configuration = Parse(sheet, faults);
    auto values = ToRecordValues(configuration);
    for (auto& [name, usual] : ToRecordValues(decltype(configuration){}))
        if (values[name] == usual) values.erase(name);
    return values;
}

// The rows of a table; none when the sheet lacks it.
template <class Record>
std::vector<Record> ReadSection(const Sheet& sheet, const char* title, const SheetMap<Record>& map,
                                SheetFaults& faults) {
    auto section = sheet.Find(title);
    return section ? map.ReadAll(*section, faults) : std::vector<Record>();
}
// A table of a single row.
template <class Record>
std::optional<Record> ReadFirstRow(const Sheet& sheet, const char* title, const SheetMap<Record>& map,
                                   SheetFaults& faults) {
    auto records = ReadSection(sheet, title, map, faults);
    if (records.empty()) return {};
    if (records.size() > 1)
        faults.push_back(sheet.Find(title)->Sheet + ", " + title + ": only the first row counts, remove the others");
    return std::move(records.front());
}

// An enumeration by display name, member name or number. Anything else is a mistake.
struct KnownName {
    template <Enumeration M> bool operator()(const SheetRow&, std::string_view cell, M& value) const {
        auto member = EnumTableOf<M>().ByText(cell);
        return member && (value = M(member->Value), true);
    }
};
