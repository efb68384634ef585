#include "engine/core/Codec.h"

#include <charconv>

namespace engine {

bool IntegerFromJson(const Json& json, int64_t& value) {
    if (json.Kind() == JsonKind::Whole) {
        value = json.Whole();
        return true;
    }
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
    if (json.Kind() != JsonKind::Text) return Codec<int32_t>::FromJson(json, value);
    auto member = table.ByText(json.Text());
    if (!member) return false;
    value = member->Value;
    return true;
}
void EnumToJson(JsonWriter& out, int32_t value, const EnumTable& table) {
    if (auto member = out.EnumNames ? table.ByValue(value) : nullptr) out.String(member->Name);
    else out.Whole(value);
}

void Codec<std::string>::Write(ByteWriter& out, const std::string& value) { out.Text(value); }
bool Codec<std::string>::Read(ByteReader& in, std::string& value) { return in.Text(value); }
bool Codec<std::string>::ToJson(JsonWriter& out, const std::string& value) {
    out.String(value);
    return true;
}
bool Codec<std::string>::FromJson(const Json& json, std::string& value) {
    if (json.Kind() != JsonKind::Text && json.Kind() != JsonKind::Null) return false;
    value = json.Kind() == JsonKind::Text ? json.Text() : std::string_view();
    return true;
}

void Codec<Decimal>::Write(ByteWriter& out, const Decimal& value) { out.Put(value.ToWords()); }
bool Codec<Decimal>::Read(ByteReader& in, Decimal& value) {
    value = Decimal::FromWords(in.Get<Decimal::Words>());
    return true;
}
bool Codec<Decimal>::ToJson(JsonWriter& out, const Decimal& value) {
    out.Text += value.Text();
    return true;
}
bool Codec<Decimal>::FromJson(const Json& json, Decimal& value) {
    if (json.Kind() == JsonKind::Text) return Decimal::Parse(json.Text(), value);
    double real;
    if (!RealFromJson(json, real)) return false;
    value = Decimal::FromDouble(real);
    return true;
}

void Codec<DateTime>::Write(ByteWriter& out, const DateTime& value) { out.Put(value.Bits); }
bool Codec<DateTime>::Read(ByteReader& in, DateTime& value) {
    value.Bits = in.Get<uint64_t>();
    return true;
}
bool Codec<DateTime>::ToJson(JsonWriter& out, const DateTime& value) {
    out.String(value.Text());
    return true;
}
bool Codec<DateTime>::FromJson(const Json& json, DateTime& value) {
    if (json.Kind() == JsonKind::Text) return DateTime::Parse(json.Text(), value);
    if (json.Kind() != JsonKind::Object) return false;
    int64_t seconds = 0, nanoseconds = 0; // the form of a moment in cloud documents
    if (auto part = json.Member("seconds"); part && !IntegerFromJson(*part, seconds)) return false;
    if (auto part = json.Member("nanoseconds"); part && !IntegerFromJson(*part, nanoseconds)) return false;
    if (std::abs(seconds) > 400'000'000'000) return false;
    value = DateTime::FromTicks(DateTime::UnixEpoch + seconds * DateTime::TicksPerSecond + nanoseconds / 100);
    return true;
}

static bool TwoFromJson(const Json& json, int32_t& first, int32_t& second) {
    std::vector<int32_t> both;
    if (json.Kind() == JsonKind::List) {
        if (!Codec<std::vector<int32_t>>::FromJson(json, both)) return false;
    } else {
        for (auto [name, otherName] : {std::pair("x", "Item1"), std::pair("y", "Item2")}) {
            auto part = json.Member(name);
            if (!part) part = json.Member(otherName);
            if (!part || !Codec<int32_t>::FromJson(*part, both.emplace_back())) return false;
        }
    }
    if (both.size() != 2) return false;
    first = both[0], second = both[1];
    return true;
}
static void TwoToJson(JsonWriter& out, int32_t first, int32_t second) {
    out.Text += '[' + std::to_string(first) + ',' + std::to_string(second) + ']';
}

void Codec<Int2>::Write(ByteWriter& out, const Int2& value) { out.Put(value); }
bool Codec<Int2>::Read(ByteReader& in, Int2& value) {
    value = in.Get<Int2>();
    return true;
}
bool Codec<Int2>::ToJson(JsonWriter& out, const Int2& value) {
    TwoToJson(out, value.X, value.Y);
    return true;
}
bool Codec<Int2>::FromJson(const Json& json, Int2& value) { return TwoFromJson(json, value.X, value.Y); }

void Codec<IntPair>::Write(ByteWriter& out, const IntPair& value) {
    out.Put<uint8_t>(2);
    out.Put(value.first);
    out.Put(value.second);
}
bool Codec<IntPair>::Read(ByteReader& in, IntPair& value) {
    int count = in.Get<uint8_t>();
    if (count == 255) return false;
    if (count != 2) throw FormatError("a pair has 2 members, the data has " + std::to_string(count));
    value.first = in.Get<int32_t>();
    value.second = in.Get<int32_t>();
    return true;
}
bool Codec<IntPair>::ToJson(JsonWriter& out, const IntPair& value) {
    TwoToJson(out, value.first, value.second);
    return true;
}
bool Codec<IntPair>::FromJson(const Json& json, IntPair& value) { return TwoFromJson(json, value.first, value.second); }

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
void Codec<Color>::Write(ByteWriter& out, const Color& value) { out.Put(value); }
bool Codec<Color>::Read(ByteReader& in, Color& value) {
    value = in.Get<Color>();
    return true;
}
bool Codec<Color>::ToJson(JsonWriter& out, const Color& value) {
    char text[9];
    std::snprintf(text, sizeof text, "%02X%02X%02X%02X", value.R, value.G, value.B, value.A);
    out.String(text);
    return true;
}
bool Codec<Color>::FromJson(const Json& json, Color& value) {
    return json.Kind() == JsonKind::Text && ParseColor(json.Text(), value);
}

} // namespace engine
