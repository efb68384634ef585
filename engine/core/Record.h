#pragma once
// Records are plain structs whose members are listed once. The list serves the saved bytes, JSON and sheets:
//
//     ENUM(Mood, Calm, Happy AS("in high spirits"), Furious = 7)      // AS: display name
//
//     struct Guest {
//         int32_t Id = 0;
//         std::string Name;
//         Mood Mood{};
//         bool Greeted = false;
//         FIELDS(Id AS("i"), Name, Mood AS("m"), Greeted MEMORY_ONLY)  // AS: JSON name, the own name is read too
//         bool operator==(const Guest&) const = default;
//     };
//
// The compiler refuses a forgotten member and a wrong order. Bytes know only how many members there are: add new ones
// at the end, never remove or retype one. A member missing from an old save is zero, not its default. AS("") keeps a
// member out of JSON: in the copy of the cloud it is missing, so it may be gone after any restart.
#include "engine/core/Binary.h"
#include "engine/core/DateTime.h"
#include "engine/core/Decimal.h"
#include "engine/core/Int2.h"
#include "engine/core/Json.h"
#include "engine/core/Math.h"
#include "engine/core/Protected.h"

#include <algorithm>
#include <array>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <utility>
#include <vector>

#define AS(...)
#define MEMORY_ONLY

#define ENUM(Name, ...)                                                                                                \
    enum class Name : int32_t { __VA_ARGS__ };                                                                         \
    [[maybe_unused]] constexpr const char* EnumList(Name) { return #__VA_ARGS__; }

#define FIELDS(...)                                                                                                    \
    template <class F> constexpr auto Listed(F&& f) { return f(#__VA_ARGS__, __VA_ARGS__); }                           \
    _Pragma("clang diagnostic push") _Pragma("clang diagnostic ignored \"-Wshadow\"") template <class F>               \
    constexpr auto Declared(F&& f) {                                                                                   \
        auto& [__VA_ARGS__] = *this;                                                                                   \
        return f(__VA_ARGS__);                                                                                         \
    }                                                                                                                  \
    _Pragma("clang diagnostic pop")

// For a record that extends another: the parent's members come first. A forgotten member is not noticed here.
#define FIELDS_AFTER(Parent, ...)                                                                                      \
    using RecordBase = Parent;                                                                                         \
    template <class F> constexpr auto Listed(F&& f) { return f(#__VA_ARGS__, __VA_ARGS__); }

namespace engine {

// ---- enumerations

struct EnumTable {
    struct Member {
        std::string_view Name, Display;
        int32_t Value;
    };
    std::vector<Member> Members; // as declared

    explicit EnumTable(std::string_view list);
    const Member* ByValue(int32_t value) const;
    const Member* ByName(std::string_view name) const; // in any letter case; a number too
    const Member* ByText(std::string_view text) const; // display names first, then as ByName
};
template <class E> const EnumTable& EnumTableOf() {
    static const EnumTable table(EnumList(E{}));
    return table;
}
template <class T>
concept Enumeration = std::is_enum_v<T>;

bool WholeFromText(std::string_view text, int64_t& value);
template <std::integral T> bool WholeFromText(std::string_view text, T& value) { // false for what T cannot hold, too
    int64_t whole;
    return WholeFromText(text, whole) && std::in_range<T>(whole) && (value = T(whole), true);
}

// ---- what a value can do, as a table that is walked at run time

struct ValueType {
    void (*Write)(ByteWriter&, const void*);
    bool (*Read)(ByteReader&, void*);         // false: null was read
    bool (*ToJson)(JsonWriter&, const void*); // false: there is nothing to write
    bool (*FromJson)(const Json&, void*);     // false: does not fit, the value is untouched
    void (*Clear)(void*);
};

struct RecordType {
    struct Field {
        std::string_view Name, JsonName;
        uint32_t Offset;
        const ValueType* Type;
        bool Saved;
    };
    struct Place {
        const void* Address;
        const ValueType* Type;
    };
    std::string_view Name;
    std::vector<Field> Fields;
    int SavedCount = 0;

    RecordType(std::string_view name, const RecordType* base, std::string_view list, const void* sample, size_t size,
               std::span<const Place> places);
    void Write(ByteWriter& out, const void* record) const;
    bool Read(ByteReader& in, void* record) const;
    void ToJson(JsonWriter& out, const void* record) const;
    bool FromJson(const Json& json, void* record) const;
    const Field* Find(std::string_view jsonName) const;
};

struct AnyCall {
    template <class... A> void operator()(A&&...) const {}
};
template <class T>
concept IsRecord = requires(T& record) { record.Listed(AnyCall{}); };

// Never defined: only the addresses of its members are compared, while compiling.
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wundefined-var-template"
template <class T> extern T Anywhere;
template <class T> consteval bool InOrder() {
    if constexpr (requires { typename T::RecordBase; }) return true;
    else
        return Anywhere<T>.Listed([](const char*, auto&... a) {
            return Anywhere<T>.Declared(
                [&](auto&... b) { return ((static_cast<const void*>(&a) == static_cast<const void*>(&b)) && ...); });
        });
}
#pragma clang diagnostic pop

template <class T> struct Codec;
template <class T>
inline constexpr ValueType TypeOf = {Codec<T>::Write, Codec<T>::Read, Codec<T>::ToJson, Codec<T>::FromJson,
                                     [](void* value) { *static_cast<T*>(value) = T{}; }};

template <class T> const RecordType& RecordOf() {
    static const RecordType record = [] {
        static_assert(InOrder<T>(), "FIELDS(...) must list the members in the order of their declaration");
        const RecordType* base = nullptr;
        if constexpr (requires { typename T::RecordBase; }) base = &RecordOf<typename T::RecordBase>();
        T sample{};
        return sample.Listed([&]<class... M>(const char* list, M&... members) {
            const RecordType::Place places[] = {{&members, &TypeOf<M>}...};
            return RecordType(TypeName<T>(), base, list, &sample, sizeof(T), places);
        });
    }();
    return record;
}

// ---- one codec for each kind of value

template <class T> struct Codec {
    static_assert(IsRecord<T>, "this type has no FIELDS(...) list and no codec: a record member must be a number, "
                               "text, ENUM, record, list, map, set, stack, optional or shared record");
    static void Write(ByteWriter& out, const void* value) { RecordOf<T>().Write(out, value); }
    static bool Read(ByteReader& in, void* value) {
        *static_cast<T*>(value) = T{};
        return RecordOf<T>().Read(in, value);
    }
    static bool ToJson(JsonWriter& out, const void* value) {
        RecordOf<T>().ToJson(out, value);
        return true;
    }
    static bool FromJson(const Json& json, void* value) { return RecordOf<T>().FromJson(json, value); }
};

bool WholeFromJson(const Json& json, int64_t& value);
bool RealFromJson(const Json& json, double& value);
bool EnumFromJson(const Json& json, int32_t& value, const EnumTable& table);
void EnumToJson(JsonWriter& out, int32_t value, const EnumTable& table);

template <class T>
    requires std::is_arithmetic_v<T>
struct Codec<T> {
    static void Write(ByteWriter& out, const void* value) { out.Raw(value, sizeof(T)); }
    static bool Read(ByteReader& in, void* value) {
        if constexpr (std::is_same_v<T, bool>) *static_cast<bool*>(value) = in.Get<uint8_t>() != 0;
        else *static_cast<T*>(value) = in.Get<T>();
        return true;
    }
    static bool ToJson(JsonWriter& out, const void* value) {
        T v = *static_cast<const T*>(value);
        if constexpr (std::is_same_v<T, bool>) out.Text += v ? "true" : "false";
        else if constexpr (std::is_integral_v<T>) out.Whole(int64_t(v));
        else out.Real(v);
        return true;
    }
    static bool FromJson(const Json& json, void* value) {
        if constexpr (std::is_same_v<T, bool>) {
            return json.Kind() == JsonKind::Bool && (*static_cast<T*>(value) = json.Yes(), true);
        } else if constexpr (std::is_integral_v<T>) {
            int64_t whole;
            return WholeFromJson(json, whole) && std::in_range<T>(whole) && (*static_cast<T*>(value) = T(whole), true);
        } else {
            double real;
            return RealFromJson(json, real) && (*static_cast<T*>(value) = T(real), true);
        }
    }
};

template <Enumeration T> struct Codec<T> : Codec<int32_t> {
    static bool ToJson(JsonWriter& out, const void* value) {
        EnumToJson(out, int32_t(*static_cast<const T*>(value)), EnumTableOf<T>());
        return true;
    }
    static bool FromJson(const Json& json, void* value) {
        int32_t number;
        return EnumFromJson(json, number, EnumTableOf<T>()) && (*static_cast<T*>(value) = T(number), true);
    }
};

#define VALUE_CODEC(T)                                                                                                 \
    template <> struct Codec<T> {                                                                                      \
        static void Write(ByteWriter&, const void*);                                                                   \
        static bool Read(ByteReader&, void*);                                                                          \
        static bool ToJson(JsonWriter&, const void*);                                                                  \
        static bool FromJson(const Json&, void*);                                                                      \
    }
using IntPair = std::pair<int32_t, int32_t>;
VALUE_CODEC(std::string);
VALUE_CODEC(Decimal);
VALUE_CODEC(DateTime);
VALUE_CODEC(Int2);
VALUE_CODEC(IntPair);
VALUE_CODEC(Color); // in JSON RRGGBBAA
#undef VALUE_CODEC

// Hexadecimal digits, with or without "#": one for each channel or two, with or without alpha.
bool ParseColor(std::string_view text, Color& out);

// A protected number keeps a block of fixed size in a record or a map, but is a plain number inside a list.
template <class T> struct Codec<Protected<T>> {
    static void Write(ByteWriter& out, const void* value) {
        out.Put(T(*static_cast<const Protected<T>*>(value)));
        out.Zeros(Protected<T>::BlockSize - sizeof(T));
    }
    static bool Read(ByteReader& in, void* value) {
        T plain;
        std::memcpy(&plain, in.Take(Protected<T>::BlockSize), sizeof plain);
        *static_cast<Protected<T>*>(value) = plain;
        return true;
    }
    static bool ToJson(JsonWriter& out, const void* value) {
        T plain = *static_cast<const Protected<T>*>(value);
        return Codec<T>::ToJson(out, &plain);
    }
    static bool FromJson(const Json& json, void* value) {
        T plain;
        return Codec<T>::FromJson(json, &plain) && (*static_cast<Protected<T>*>(value) = plain, true);
    }
};
template <class T> struct ElementCodec : Codec<T> {};
template <class T> struct ElementCodec<Protected<T>> : Codec<Protected<T>> {
    static void Write(ByteWriter& out, const void* value) { out.Put(T(*static_cast<const Protected<T>*>(value))); }
    static bool Read(ByteReader& in, void* value) {
        *static_cast<Protected<T>*>(value) = in.Get<T>();
        return true;
    }
};

// ---- collections

template <class C, class T> struct ListCodec {
    static void Write(ByteWriter& out, const void* value) {
        auto& list = *static_cast<const C*>(value);
        out.Put(int32_t(list.size()));
        for (auto& element : list) ElementCodec<T>::Write(out, &element);
    }
    static bool Read(ByteReader& in, void* value) {
        auto& list = *static_cast<C*>(value);
        list.clear();
        int32_t count = in.Count();
        for (int32_t i = 0; i < count; ++i) {
            T element{};
            ElementCodec<T>::Read(in, &element);
            list.insert(list.end(), std::move(element));
        }
        return count >= 0;
    }
    static bool ToJson(JsonWriter& out, const void* value) {
        out.Open('[');
        for (auto& element : *static_cast<const C*>(value)) {
            out.Comma();
            Codec<T>::ToJson(out, &element);
        }
        out.Close(']');
        return true;
    }
    static bool FromJson(const Json& json, void* value) {
        if (json.Kind() != JsonKind::List && json.Kind() != JsonKind::Null) return false;
        C list;
        for (auto [name, item] : json) {
            T element{};
            if (!Codec<T>::FromJson(item, &element)) return false;
            list.insert(list.end(), std::move(element));
        }
        *static_cast<C*>(value) = std::move(list);
        return true;
    }
};
template <class T> struct Codec<std::vector<T>> : ListCodec<std::vector<T>, T> {};
template <class T> struct Codec<std::set<T>> : ListCodec<std::set<T>, T> {};

// A last-in-first-out pile. Bytes hold it from the bottom up, JSON from the top down.
template <class T> struct Stack {
    std::vector<T> Items; // the top is the last one
    bool operator==(const Stack&) const = default;
};
template <class T>
struct Codec<Stack<T>> : Codec<std::vector<T>> { // Items is the only member, so both have one address
    static bool ToJson(JsonWriter& out, const void* value) {
        auto items = static_cast<const Stack<T>*>(value)->Items;
        std::reverse(items.begin(), items.end());
        return Codec<std::vector<T>>::ToJson(out, &items);
    }
    static bool FromJson(const Json& json, void* value) {
        auto& items = static_cast<Stack<T>*>(value)->Items;
        if (!Codec<std::vector<T>>::FromJson(json, &items)) return false;
        std::reverse(items.begin(), items.end());
        return true;
    }
};

// Keys of a dictionary are texts in JSON. Those of enumerations are numbers, so that a member may get a better name;
// names are read too.
template <class K> std::string KeyToText(const K& key) {
    if constexpr (std::is_same_v<K, std::string>) return key;
    else return std::to_string(int64_t(key));
}
template <class K> bool KeyFromText(std::string_view text, K& key) {
    if constexpr (std::is_same_v<K, std::string>) return key = text, true;
    else if constexpr (Enumeration<K>) {
        int32_t number;
        if (auto member = EnumTableOf<K>().ByName(text)) return key = K(member->Value), true;
        return WholeFromText(text, number) && (key = K(number), true);
    } else return WholeFromText(text, key);
}

template <class K, class V> struct Codec<std::map<K, V>> {
    using Map = std::map<K, V>;
    static void Write(ByteWriter& out, const void* value) {
        auto& map = *static_cast<const Map*>(value);
        out.Put(int32_t(map.size()));
        for (auto& [key, element] : map) {
            Codec<K>::Write(out, &key);
            Codec<V>::Write(out, &element);
        }
    }
    static bool Read(ByteReader& in, void* value) {
        auto& map = *static_cast<Map*>(value);
        map.clear();
        int32_t count = in.Count();
        for (int32_t i = 0; i < count; ++i) {
            K key{};
            Codec<K>::Read(in, &key);
            Codec<V>::Read(in, &map[std::move(key)]);
        }
        return count >= 0;
    }
    static bool ToJson(JsonWriter& out, const void* value) {
        out.Open('{');
        for (auto& [key, element] : *static_cast<const Map*>(value)) {
            out.Key(KeyToText(key));
            Codec<V>::ToJson(out, &element);
        }
        out.Close('}');
        return true;
    }
    static bool FromJson(const Json& json, void* value) {
        if (json.Kind() != JsonKind::Object && json.Kind() != JsonKind::Null) return false;
        Map map;
        for (auto [name, item] : json) {
            K key{};
            if (!KeyFromText(name, key) || !Codec<V>::FromJson(item, &map[std::move(key)])) return false;
        }
        *static_cast<Map*>(value) = std::move(map);
        return true;
    }
};

// ---- what may be absent

template <class T> struct Codec<std::optional<T>> {
    using Optional = std::optional<T>;
    static constexpr bool Fixed = std::is_arithmetic_v<T> || Enumeration<T> || std::is_same_v<T, DateTime>;
    static constexpr size_t Padding = alignof(T) - 1;

    static void Write(ByteWriter& out, const void* value) {
        auto& content = *static_cast<const Optional*>(value);
        if constexpr (Fixed) {
            out.Put(uint8_t(content.has_value()));
            out.Zeros(Padding);
            out.Put(content.value_or(T{}));
        } else if (content) Codec<T>::Write(out, &*content);
        else if constexpr (IsRecord<T>) out.Put<uint8_t>(255);
        else out.Put<int32_t>(-1);
    }
    static bool Read(ByteReader& in, void* value) {
        auto& content = *static_cast<Optional*>(value);
        content.emplace();
        if constexpr (Fixed) {
            bool there = in.Get<uint8_t>() != 0;
            in.Take(Padding);
            Codec<T>::Read(in, &*content);
            if (!there) content.reset();
        } else if (!Codec<T>::Read(in, &*content)) content.reset();
        return true;
    }
    static bool ToJson(JsonWriter& out, const void* value) {
        auto& content = *static_cast<const Optional*>(value);
        return content && Codec<T>::ToJson(out, &*content);
    }
    static bool FromJson(const Json& json, void* value) {
        auto& content = *static_cast<Optional*>(value);
        if (json.Kind() == JsonKind::Null) return content.reset(), true;
        T read{};
        return Codec<T>::FromJson(json, &read) && (content = std::move(read), true);
    }
};

// A record that others hold too, a timer for instance. Compared by value.
template <class T> struct Shared : std::shared_ptr<T> {
    using std::shared_ptr<T>::shared_ptr;
    Shared() = default;
    Shared(std::shared_ptr<T> other) : std::shared_ptr<T>(std::move(other)) {}
    friend bool operator==(const Shared& a, const Shared& b) { return a.get() == b.get() || (a && b && *a == *b); }
    friend bool operator==(const Shared& a, std::nullptr_t) { return !a; }
};
template <class T> struct Codec<Shared<T>> {
    static void Write(ByteWriter& out, const void* value) {
        auto& content = *static_cast<const Shared<T>*>(value);
        if (content) Codec<T>::Write(out, content.get());
        else out.Put<uint8_t>(255);
    }
    static bool Read(ByteReader& in, void* value) {
        auto& content = *static_cast<Shared<T>*>(value);
        content = std::make_shared<T>();
        if (!Codec<T>::Read(in, content.get())) content.reset();
        return true;
    }
    static bool ToJson(JsonWriter& out, const void* value) {
        auto& content = *static_cast<const Shared<T>*>(value);
        return content && Codec<T>::ToJson(out, content.get());
    }
    static bool FromJson(const Json& json, void* value) {
        auto& content = *static_cast<Shared<T>*>(value);
        if (json.Kind() == JsonKind::Null) return content.reset(), true;
        auto read = std::make_shared<T>();
        return Codec<T>::FromJson(json, read.get()) && (content = read, true);
    }
};

// ---- what the game calls

template <class T> std::string ToBytes(const T& value) {
    ByteWriter out;
    Codec<T>::Write(out, &value);
    return std::move(out.Bytes);
}

template <class T>
T FromBytes(std::string_view bytes) { // throws a FormatError when the bytes are damaged or from a newer game
    ByteReader in(bytes);
    T value{};
    Codec<T>::Read(in, &value);
    return value;
}

template <class T> std::string ToJson(const T& value, bool enumNames = false) {
    JsonWriter out;
    out.EnumNames = enumNames;
    Codec<T>::ToJson(out, &value);
    return std::move(out.Text);
}

// Members missing from the text keep their values, and so do those whose value does not fit. False: something did not
// fit or the text is no JSON; `faults` says what.
template <class T> bool FromJson(std::string_view text, T& value, std::vector<std::string>* faults = nullptr) {
    std::vector<std::string> found;
    try {
        JsonDocument document(text);
        if (!Codec<T>::FromJson(document.Root(), &value))
            document.Root().Report(document.Root().Brief() + " does not fit");
        found = std::move(document.Faults());
    } catch (const FormatError& fault) { found.push_back(fault.what()); }
    bool fits = found.empty();
    if (faults) faults->insert(faults->end(), found.begin(), found.end());
    return fits;
}

// A save kept as text follows the rules of saved bytes: missing members are zero, and one that this game doesn't know
// means that a newer game wrote it. Throws a FormatError.
template <class T> T FromSavedJson(std::string_view text) {
    JsonDocument document(text);
    document.IsSave = true;
    T value{};
    if (!Codec<T>::FromJson(document.Root(), &value)) document.Root().Report(document.Root().Brief() + " does not fit");
    if (!document.Faults().empty()) throw FormatError(document.Faults().front());
    return value;
}

} // namespace engine
