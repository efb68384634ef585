#include "Domains/Configuration/LocalValues.h"
#include "Domains/Data/Configuration/Parsing/BaseCsvParser.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

static constexpr const char* Tag = "Configuration";

static void Write(JsonWriter& out, Json value) {
    bool isObject = value.Kind() == JsonKind::Object;
    switch (value.Kind()) {
    case JsonKind::Null: out.Text += "null"; return;
    case JsonKind::Bool: out.Text += value.Yes() ? "true" : "false"; return;
    case JsonKind::Whole: return out.Whole(value.Whole());
    case JsonKind::Real: return out.Real(value.Real());
    case JsonKind::Text: return out.String(value.Text());
    case JsonKind::List:
    case JsonKind::Object: break;
    }
    out.Open(isObject ? '{' : '[');
    for (auto [name, member] : value) {
        if (isObject) out.Key(name);
        else out.Comma();
        Write(out, member);
    }
    out.Close(isObject ? '}' : ']');
}

static void ReadSheet(const ConfigFileName::Entry& sheet, RemoteValues& values) {
    if (!sheet.Parser) return;
    SheetFaults faults;
    for (auto& [name, value] : sheet.Parser->ParseMultiDataSetConfigurationObject(OpenSheet(sheet.File), faults))
        if (!values.emplace(name, value).second)
            faults.push_back(std::string(sheet.File) + ": another sheet has \"" + name + "\" too, it counts");
    for (auto& fault : faults) LogError(fault, Tag);
}

static void ReadValuesFile(RemoteValues& values) {
    JsonDocument document(ReadFile(ContentFolders::Find("values/values.json")).value());
    for (auto [name, value] : document.Root()) {
        JsonWriter out;
        if (value.Kind() == JsonKind::Text) out.Text = value.Text();
        else Write(out, value);
        if (!values.emplace(name, std::move(out.Text)).second)
            LogError("values.json: \"" + std::string(name) + "\" stands in a sheet, which counts; remove it here", Tag);
    }
}

RemoteValues ReadLocalValues() {
    RemoteValues values;
    for (auto& sheet : ConfigFileName::ConfigParserMap()) Guarded(sheet.File.data(), [&] { ReadSheet(sheet, values); });
    Guarded("values.json", [&] { ReadValuesFile(values); });
    return values;
}
