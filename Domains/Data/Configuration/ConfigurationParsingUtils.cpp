/*
 * Runs every parser in ConfigParserMap over its sheet and joins each result into one JSON object,
 * stored under the parser's configuration name.
 */
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"
#include "Domains/Data/Configuration/Parsing/BaseCsvParser.h"

static std::string ToComplexJson(const RemoteValues& values) {
    JsonWriter out;
    out.Open('{');
    for (auto& [name, value] : values) {
        out.Key(name);
        // The list [1,2] is written as the quoted text "[1,2]", but 5 stays the bare number 5.
        if (value.starts_with('{') || value.starts_with('[')) out.String(value);
        else out.Text += value;
    }
    out.Close('}');
    return std::move(out.Text);
}

Task<std::map<std::string, std::string>> ConfigurationParsingUtils::ParseAllConfigsToComplexJsonsAsync() {
    std::map<std::string, std::string> configurations;
    // Shared by all parsers, so the faults are logged together after the last sheet.
    SheetFaults faults;
    for (auto& [file, parser] : ConfigFileName::ConfigParserMap())
        configurations[std::string(parser.ConfigurationName())] =
            ToComplexJson(parser.ParseMultiDataSetConfigurationObject(OpenSheet(file), faults));
    for (auto& fault : faults) LogError(fault, "Configuration");
    co_return configurations;
}
