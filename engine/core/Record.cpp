#include "engine/core/Record.h"
#include "engine/core/MemberList.h"

#include <stdexcept>

namespace engine {

RecordType::RecordType(std::string_view name, const RecordType* base, std::string_view list, const void* sample,
                       size_t size, std::span<const Place> places)
    : Name(name) {
    if (base) {
        Fields = base->Fields;
        SavedCount = base->SavedCount;
    }
    auto check = [&](bool good, const char* what) {
        if (!good) throw std::logic_error(std::string(name) + what);
    };
    auto members = SplitMembers(list);
    check(members.size() == places.size(), ": its FIELDS could not be read");
    for (size_t i = 0, last = 0; i < places.size(); ++i) {
        auto offset = size_t(static_cast<const char*>(places[i].Address) - static_cast<const char*>(sample));
        check((!i || offset > last) && offset < size, ": FIELDS must keep the order of the declaration");
        bool saved = members[i].Rest.find("MEMORY_ONLY") == list.npos;
        Fields.push_back({members[i].Name, members[i].As, uint32_t(offset), places[i].Type, saved});
        SavedCount += saved;
        last = offset;
    }
    check(SavedCount < 250 && Fields.size() <= 64, ": too many members");
}

void RecordType::Write(ByteWriter& out, const void* record) const {
    out.Put(uint8_t(SavedCount));
    for (auto& field : Fields)
        if (field.Saved) field.Type->Write(out, static_cast<const char*>(record) + field.Offset);
}

bool RecordType::Read(ByteReader& in, void* record) const {
    int count = in.Get<uint8_t>();
    if (count == 255) return false;
    if (count > SavedCount)
        throw FormatError(std::string(Name) + " has " + std::to_string(SavedCount) + " members, the data has " +
                              std::to_string(count),
                          true);
    for (auto& field : Fields) {
        if (!field.Saved) continue;
        auto place = static_cast<char*>(record) + field.Offset;
        if (count-- > 0) field.Type->Read(in, place);
        else field.Type->Clear(place);
    }
    return true;
}

void RecordType::ToJson(JsonWriter& out, const void* record) const {
    out.Open('{');
    for (auto& field : Fields) {
        if (!field.Saved || field.JsonName.empty()) continue;
        auto size = out.Text.size();
        bool first = out.First;
        out.Key(field.JsonName);
        if (field.Type->ToJson(out, static_cast<const char*>(record) + field.Offset)) continue;
        out.Text.resize(size);
        out.First = first;
    }
    out.Close('}');
}

// JSON names win over own names: one member's short name may be another one's own name.
const RecordType::Field* RecordType::Find(std::string_view name) const {
    for (auto& field : Fields)
        if (field.Saved && SameName(field.JsonName, name)) return &field;
    for (auto& field : Fields)
        if (field.Saved && !field.JsonName.empty() && SameName(field.Name, name)) return &field;
    return nullptr;
}

bool RecordType::FromJson(const Json& json, void* record) const {
    if (json.Kind() != JsonKind::Object) return false;
    uint64_t seen = 0, byJsonName = 0;
    size_t expected = 0; // documents mostly keep the order of the record
    for (auto [name, value] : json) {
        bool next = expected < Fields.size() && Fields[expected].Saved && Fields[expected].JsonName == name;
        auto field = next ? &Fields[expected] : Find(name);
        if (!field) {
            if (json.IsSave())
                throw FormatError(std::string(Name) + " has no " + std::string(name) + " in this game", true);
            continue;
        }
        auto index = size_t(field - Fields.data());
        seen |= 1ull << index;
        if (SameName(field->JsonName, name)) byJsonName |= 1ull << index;
        else if (byJsonName >> index & 1) continue;
        if (!field->Type->FromJson(value, static_cast<char*>(record) + field->Offset))
            json.Report(std::string(Name) + "." + std::string(field->Name) + " cannot take " + value.Preview());
        expected = index + 1;
    }
    for (size_t i = 0; json.IsSave() && i < Fields.size(); ++i)
        if (Fields[i].Saved && !(seen >> i & 1)) Fields[i].Type->Clear(static_cast<char*>(record) + Fields[i].Offset);
    return true;
}

} // namespace engine
