#pragma once
#include "engine/core/Sheet.h"

// Turns a configuration record into remote values: each member under its own name, texts as they are, everything else
// as JSON.
template <class Record> std::map<std::string, std::string> ToRecordValues(const Record& record) {
    std::map<std::string, std::string> values;
    for (auto& field : RecordOf<Record>().Fields) {
        if (!field.Saved) continue;
        auto place = reinterpret_cast<const char*>(&record) + field.Offset;
        JsonWriter out;
        if (field.Type == &TypeOf<std::string>) out.Text = *reinterpret_cast<const std::string*>(place);
        else field.Type->ToJson(out, place);
        values[std::string(field.Name)] = std::move(out.Text);
    }
    return values;
}

// The other way round. Members keep their default if the value is empty or wrong. Wrong values are added to faults.
template <class Record>
Record FromRecordValues(const std::function<std::string(std::string_view name)>& valueOf,
                        std::vector<std::string>& faults) {
    Record record{};
    for (auto& field : RecordOf<Record>().Fields) {
        auto text = field.Saved ? valueOf(field.Name) : std::string();
        if (text.empty()) continue;
        auto place = reinterpret_cast<char*>(&record) + field.Offset;
        if (field.Type == &TypeOf<std::string>) {
            *reinterpret_cast<std::string*>(place) = text;
            continue;
        }
        // A switch may be "True" or "yes", as in the sheets.
        if (field.Type == &TypeOf<bool> && CellToBool(text, *reinterpret_cast<bool*>(place))) continue;
        try {
            JsonDocument document(text);
            if (!field.Type->FromJson(document.Root(), place)) document.Root().Report(document.Root().Preview());
            for (auto& fault : document.Faults()) faults.push_back(std::string(field.Name) + ": " + fault);
        } catch (const FormatError& fault) { faults.push_back(std::string(field.Name) + ": " + fault.what()); }
    }
    return record;
}
