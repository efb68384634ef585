/*
 * Runs a parser over its sheet, either for the full record or for just the values that differ from
 * a default record. COMPILE_SHEET instantiates these templates in each parser's own source file.
 */
#pragma once
#include "Domains/Data/Configuration/Parsing/BaseCsvParser.h"
#include "engine/core/Log.h"

template <class Record>
RemoteValues BaseCsvParser<Record>::ParseMultiDataSetConfigurationObject(const Sheet& sheet,
                                                                         SheetFaults& faults) const {
    auto values = ToRecordValues(ParseMultiDataSetConfiguration(sheet, faults));
    // A value equal to the default is dropped even if the sheet spells it out: 0 against a default
    // of 0 leaves no entry.
    for (auto& [name, usual] : ToRecordValues(Configuration{}))
        if (values[name] == usual) values.erase(name);
    return values;
}

template <class Parser> Parser::Configuration ReadSheet() {
    SheetFaults faults;
    // The sheet is a temporary that is gone after this statement, so the configuration must not
    // keep views into its text.
    auto configuration = Parser().ParseMultiDataSetConfiguration(OpenSheet(Parser::File), faults);
    for (auto& fault : faults) LogError(fault, "Configuration");
    return configuration;
}

// The last line of a parser's source file.
#define COMPILE_SHEET(Parser)                                                                                          \
    template const RecordType& engine::RecordOf<Parser::Configuration>();                                              \
    template class BaseCsvParser<Parser::Configuration>;                                                               \
    template Parser::Configuration ReadSheet<Parser>();
