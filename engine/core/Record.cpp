#include "engine/core/Record.h"

#include <charconv>

namespace engine {

namespace {
struct ListEntry {
    std::string_view Name, As, Behind; // Behind: all that follows the name
    bool HasAs = false;
    std::string_view OtherName() const { return HasAs ? As : Name; }
};
} // namespace

// Where the entry that starts at `at` ends: the next comma outside brackets and quotes.
static size_t EntryEnd(std::string_view list, size_t at) {
    bool quoted = false;
    for (int depth = 0; at < list.size() && (quoted || depth || list[at] != ','); ++at) {
        if (list[at] == '"') quoted = !quoted;
        else if (!quoted) depth += (list[at] == '(') - (list[at] == ')');
    }
    return at;
}

// Takes apart what FIELDS and ENUM were given: Id AS("i"), Happy = 3, Greeted MEMORY_ONLY.
static std::vector<ListEntry> Entries(std::string_view list) {
    std::vector<ListEntry> entries;
    for (size_t start = 0; (start = list.find_first_not_of(" \t\r\n", start)) != list.npos;) {
        auto nameEnd = std::min(list.find_first_of(" ,=\t\r\n", start), list.size());
        auto end = EntryEnd(list, nameEnd);
        ListEntry entry{list.substr(start, nameEnd - start), {}, list.substr(nameEnd, end - nameEnd)};
        if (auto as = entry.Behind.find("AS(\""); as != list.npos) {
            entry.As = entry.Behind.substr(as + 4);
            entry.As = entry.As.substr(0, entry.As.find('"'));
            entry.HasAs = true;
        }
        entries.push_back(entry);
        start = end + 1;
    }
    return entries;
}

// ---- enumerations

EnumTable::EnumTable(std::string_view list) {
    int32_t next = 0;
    for (auto& entry : Entries(list)) {
        if (auto equals = entry.Behind.rfind('='); equals != list.npos)
            next = int32_t(std::strtol(std::string(entry.Behind.substr(equals + 1)).c_str(), nullptr, 0));
        Members.push_back({entry.Name, entry.OtherName(), next++});
    }
}

const EnumTable::Member* EnumTable::ByValue(int32_t value) const {
    for (auto& member : Members)
        if (member.Value == value) return &member;
    return nullptr;
}

const EnumTable::Member* EnumTable::ByName(std::string_view name) const {
    for (auto& member : Members)
        if (SameName(member.Name, name)) return &member;
    int32_t number;
    return WholeFromText(name, number) ? ByValue(number) : nullptr;
}

const EnumTable::Member* EnumTable::ByText(std::string_view text) const {
    for (auto& member : Members)
        if (SameName(member.Display, text)) return &member;
    return ByName(text);
}

// ---- records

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
    auto entries = Entries(list);
    check(entries.size() == places.size(), ": its FIELDS could not be read");
    for (size_t i = 0, last = 0; i < places.size(); ++i) {
        auto offset = size_t(static_cast<const char*>(places[i].Address) - static_cast<const char*>(sample));
        check((!i || offset > last) && offset < size, ": FIELDS must keep the order of the declaration");
        bool saved = entries[i].Behind.find("MEMORY_ONLY") == list.npos;
        Fields.push_back({entries[i].Name, entries[i].OtherName(), uint32_t(offset), places[i].Type, saved});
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
            json.Report(std::string(Name) + "." + std::string(field->Name) + " cannot take " + value.Brief());
        expected = index + 1;
    }
    for (size_t i = 0; json.IsSave() && i < Fields.size(); ++i)
        if (Fields[i].Saved && !(seen >> i & 1)) Fields[i].Type->Clear(static_cast<char*>(record) + Fields[i].Offset);
    return true;
}

// ---- single values

bool WholeFromJson(const Json& json, int64_t& value) {
    if (json.Kind() == JsonKind::Whole) return value = json.Whole(), true;
    if (json.Kind() != JsonKind::Real || json.Real() != std::floor(json.Real()) || std::fabs(json.Real()) > 9e18)
        return false;
    value = int64_t(json.Real());
    return true;
}
bool RealFromJson(const Json& json, double& value) {
    if (json.Kind() != JsonKind::Whole && json.Kind() != JsonKind::Real) return false;
    value = json.Real();
    return true;
}
bool EnumFromJson(const Json& json, int32_t& value, const EnumTable& table) {
    if (int64_t number; WholeFromJson(json, number))
        return std::in_range<int32_t>(number) && (value = int32_t(number), true);
    auto member = json.Kind() == JsonKind::Text ? table.ByText(json.Text()) : nullptr;
    return member && (value = member->Value, true);
}
void EnumToJson(JsonWriter& out, int32_t value, const EnumTable& table) {
    if (auto member = out.EnumNames ? table.ByValue(value) : nullptr) out.String(member->Name);
    else out.Whole(value);
}
bool WholeFromText(std::string_view text, int64_t& value) {
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    auto read = std::from_chars(text.data(), text.data() + text.size(), value);
    return read.ec == std::errc{} && read.ptr == text.data() + text.size();
}

template <class T> static T& As(void* value) { return *static_cast<T*>(value); }
template <class T> static const T& As(const void* value) { return *static_cast<const T*>(value); }

void Codec<std::string>::Write(ByteWriter& out, const void* value) { out.Text(As<std::string>(value)); }
bool Codec<std::string>::Read(ByteReader& in, void* value) { return in.Text(As<std::string>(value)); }
bool Codec<std::string>::ToJson(JsonWriter& out, const void* value) {
    out.String(As<std::string>(value));
    return true;
}
bool Codec<std::string>::FromJson(const Json& json, void* value) {
    if (json.Kind() != JsonKind::Text && json.Kind() != JsonKind::Null) return false;
    As<std::string>(value) = json.Kind() == JsonKind::Text ? json.Text() : std::string_view();
    return true;
}

void Codec<Decimal>::Write(ByteWriter& out, const void* value) { out.Put(As<Decimal>(value).ToWords()); }
bool Codec<Decimal>::Read(ByteReader& in, void* value) {
    As<Decimal>(value) = Decimal::FromWords(in.Get<Decimal::Words>());
    return true;
}
bool Codec<Decimal>::ToJson(JsonWriter& out, const void* value) {
    out.Text += As<Decimal>(value).Text();
    return true;
}
bool Codec<Decimal>::FromJson(const Json& json, void* value) {
    double real;
    if (json.Kind() == JsonKind::Text) return Decimal::Parse(json.Text(), As<Decimal>(value));
    return RealFromJson(json, real) && (As<Decimal>(value) = Decimal::FromDouble(real), true);
}

void Codec<DateTime>::Write(ByteWriter& out, const void* value) { out.Put(As<DateTime>(value).Bits); }
bool Codec<DateTime>::Read(ByteReader& in, void* value) {
    As<DateTime>(value).Bits = in.Get<uint64_t>();
    return true;
}
bool Codec<DateTime>::ToJson(JsonWriter& out, const void* value) {
    out.String(As<DateTime>(value).Text());
    return true;
}
bool Codec<DateTime>::FromJson(const Json& json, void* value) {
    if (json.Kind() == JsonKind::Text) return DateTime::Parse(json.Text(), As<DateTime>(value));
    if (json.Kind() != JsonKind::Object) return false;
    int64_t seconds = 0, nanoseconds = 0; // as cloud documents keep a moment
    if (auto part = json.Member("seconds"); part && !WholeFromJson(*part, seconds)) return false;
    if (auto part = json.Member("nanoseconds"); part && !WholeFromJson(*part, nanoseconds)) return false;
    if (std::abs(seconds) > 400'000'000'000) return false;
    As<DateTime>(value) =
        DateTime::FromTicks(DateTime::UnixEpoch + seconds * DateTime::TicksPerSecond + nanoseconds / 100);
    return true;
}

static bool TwoFromJson(const Json& json, int32_t& first, int32_t& second) {
    IntPair read;
    if (json.Kind() == JsonKind::List) {
        std::vector<int32_t> both;
        if (!Codec<std::vector<int32_t>>::FromJson(json, &both) || both.size() != 2) return false;
        read = {both[0], both[1]};
    } else {
        for (int i = 0; i < 2; ++i) {
            auto part = json.Member(i ? "y" : "x");
            if (!part) part = json.Member(i ? "Item2" : "Item1");
            if (!part || !Codec<int32_t>::FromJson(*part, i ? &read.second : &read.first)) return false;
        }
    }
    std::tie(first, second) = read;
    return true;
}
static void TwoToJson(JsonWriter& out, int32_t first, int32_t second) {
    out.Text += '[' + std::to_string(first) + ',' + std::to_string(second) + ']';
}

void Codec<Int2>::Write(ByteWriter& out, const void* value) { out.Put(As<Int2>(value)); }
bool Codec<Int2>::Read(ByteReader& in, void* value) {
    As<Int2>(value) = in.Get<Int2>();
    return true;
}
bool Codec<Int2>::ToJson(JsonWriter& out, const void* value) {
    TwoToJson(out, As<Int2>(value).X, As<Int2>(value).Y);
    return true;
}
bool Codec<Int2>::FromJson(const Json& json, void* value) {
    return TwoFromJson(json, As<Int2>(value).X, As<Int2>(value).Y);
}

void Codec<IntPair>::Write(ByteWriter& out, const void* value) {
    out.Put<uint8_t>(2);
    out.Put(As<IntPair>(value).first);
    out.Put(As<IntPair>(value).second);
}
bool Codec<IntPair>::Read(ByteReader& in, void* value) {
    int count = in.Get<uint8_t>();
    if (count == 255) return false;
    if (count != 2) throw FormatError("a pair has 2 members, the data has " + std::to_string(count));
    As<IntPair>(value).first = in.Get<int32_t>();
    As<IntPair>(value).second = in.Get<int32_t>();
    return true;
}
bool Codec<IntPair>::ToJson(JsonWriter& out, const void* value) {
    TwoToJson(out, As<IntPair>(value).first, As<IntPair>(value).second);
    return true;
}
bool Codec<IntPair>::FromJson(const Json& json, void* value) {
    return TwoFromJson(json, As<IntPair>(value).first, As<IntPair>(value).second);
}

bool ParseColor(std::string_view text, Color& out) {
    if (text.starts_with('#')) text.remove_prefix(1);
    uint32_t bits = 0;
    auto read = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
    bool single = text.size() == 3 || text.size() == 4, alpha = text.size() == 4 || text.size() == 8;
    if (read.ec != std::errc{} || read.ptr != text.data() + text.size()) return false;
    if (!single && !alpha && text.size() != 6) return false;
    uint8_t parts[4] = {0, 0, 0, 255};
    for (int i = alpha ? 3 : 2; i >= 0; --i) {
        parts[i] = single ? uint8_t((bits & 15) * 17) : uint8_t(bits);
        bits >>= single ? 4 : 8;
    }
    out = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}
void Codec<Color>::Write(ByteWriter& out, const void* value) { out.Put(As<Color>(value)); }
bool Codec<Color>::Read(ByteReader& in, void* value) {
    As<Color>(value) = in.Get<Color>();
    return true;
}
bool Codec<Color>::ToJson(JsonWriter& out, const void* value) {
    auto& color = As<Color>(value);
    char text[9];
    std::snprintf(text, sizeof text, "%02X%02X%02X%02X", color.R, color.G, color.B, color.A);
    out.String(text);
    return true;
}
bool Codec<Color>::FromJson(const Json& json, void* value) {
    return json.Kind() == JsonKind::Text && ParseColor(json.Text(), As<Color>(value));
}

} // namespace engine
