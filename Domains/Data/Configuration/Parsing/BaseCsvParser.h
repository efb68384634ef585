#pragma once
#include "Domains/Data/Common/RecordValues.h"
#include "Domains/Data/Configuration/ConfigFileName.h"
#include "engine/core/Sheet.h"

using SheetFaults = std::vector<std::string>;
using RemoteValues = std::map<std::string, std::string>;

Sheet OpenSheet(std::string_view file); // opens a file of content/sheets. Throws if it is missing

// Reads one sheet of the game.
class IMultiDataSetCsvParser {
public:
    virtual ~IMultiDataSetCsvParser() = default;
    virtual std::string_view ConfigurationName() const = 0;
    // As a server would send them: the members of the configuration by their names, without those that the sheet leaves
    // at their defaults.
    virtual RemoteValues ParseMultiDataSetConfigurationObject(const Sheet& sheet, SheetFaults& faults) const = 0;
};

template <class Record> class BaseCsvParser : public IMultiDataSetCsvParser {
public:
    using Configuration = Record;
    // Rows that can't be read are left out and reported in `faults`.
    virtual Configuration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const = 0;

    std::string_view ConfigurationName() const override { return TypeName<Configuration>(); }
    RemoteValues ParseMultiDataSetConfigurationObject(const Sheet& sheet, SheetFaults& faults) const override;

protected:
    // Even an empty table has a title, so a missing title is a mistake.
    static const SheetSection* FindSection(const Sheet& sheet, const char* title, SheetFaults& faults) {
        auto section = sheet.Find(title);
        if (!section)
            faults.push_back(sheet.Name + ": the table \"" + title +
                             "\" is missing; write its title into line 1, above its first column");
        return section;
    }
    // The rows of a table; none if the table is missing.
    template <class Row>
    static std::vector<Row> ReadDataForSection(const Sheet& sheet, const char* title, const SheetMap<Row>& map,
                                               SheetFaults& faults) {
        auto section = FindSection(sheet, title, faults);
        return section ? map.ReadAll(*section, faults) : std::vector<Row>();
    }
    // A table of a single row.
    template <class Row>
    static std::optional<Row> ReadFirstRow(const Sheet& sheet, const char* title, const SheetMap<Row>& map,
                                           SheetFaults& faults) {
        auto rows = ReadDataForSection(sheet, title, map, faults);
        if (rows.empty()) return {};
        if (rows.size() > 1)
            faults.push_back(sheet.Find(title)->Sheet + ", " + title +
                             ": only the first row counts, remove the others");
        return std::move(rows.front());
    }
};

// Reads the parser's sheet and logs its faults. Defined in ReadSheet.h and compiled only with each parser, because that
// takes long.
template <class Parser> Parser::Configuration ReadSheet();

// An enumeration by display name, member name or number. Anything else is a mistake.
struct KnownName {
    template <Enumeration M> bool operator()(const SheetRow&, std::string_view cell, M& value) const {
        auto member = EnumTableOf<M>().ByText(cell);
        if (!member) return false;
        value = M(member->Value);
        return true;
    }
};
