#include "Domains/Configuration/LocalValues.h"
#include "Domains/Data/Configuration/Parsing/BaseCsvParser.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/core/JsonText.h"
#include "engine/core/Log.h"

static constexpr const char* Tag = "Configuration";

static void ReadSheet(const ConfigFileName::Entry& sheet, RemoteValues& values) {
    SheetFaults faults;
    for (auto& [name, value] : sheet.Parser.ParseMultiDataSetConfigurationObject(OpenSheet(sheet.File), faults))
        if (!values.emplace(name, value).second)
            faults.push_back(std::string(sheet.File) + ": another sheet also has \"" + name +
                             "\", and the value there counts");
    for (auto& fault : faults) LogError(fault, Tag);
}

static void ReadValuesFile(RemoteValues& values) {
    JsonDocument document(ReadFile(ContentFolders::Find("values/values.json")).value());
    for (auto [name, value] : document.Root()) {
        if (!values.emplace(name, ToText(value)).second)
            LogError("values.json: \"" + std::string(name) +
                         "\" is also in a sheet, and the value there counts; remove it from values.json",
                     Tag);
    }
}

RemoteValues ReadLocalValues() {
    RemoteValues values;
    for (auto& sheet : ConfigFileName::ConfigParserMap()) Guarded(sheet.File.data(), [&] { ReadSheet(sheet, values); });
    Guarded("values.json", [&] { ReadValuesFile(values); });
    return values;
}
