#pragma once
// Records are plain structs whose members are listed once. The list serves the saved bytes, JSON and sheets:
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
// member out of JSON, and so out of the copy in the cloud: its value may be lost at any restart.
#include "engine/core/Codec.h"

#include <span>

#define MEMORY_ONLY

#define FIELDS(...)                                                                                                    \
    template <class F> constexpr auto Listed(F&& f) { return f(#__VA_ARGS__, __VA_ARGS__); }                           \
    _Pragma("clang diagnostic push") _Pragma("clang diagnostic ignored \"-Wshadow\"") template <class F>               \
    constexpr auto Declared(F&& f) {                                                                                   \
        auto& [__VA_ARGS__] = *this;                                                                                   \
        return f(__VA_ARGS__);                                                                                         \
    }                                                                                                                  \
    _Pragma("clang diagnostic pop")

// For a record that extends another one, whose members come first. The compiler doesn't notice a forgotten member here.
#define FIELDS_AFTER(Parent, ...)                                                                                      \
    using RecordBase = Parent;                                                                                         \
    template <class F> constexpr auto Listed(F&& f) { return f(#__VA_ARGS__, __VA_ARGS__); }

namespace engine {

// The codec of a member, for code that walks over records at run time.
struct ValueType {
    void (*Write)(ByteWriter&, const void*);
    bool (*Read)(ByteReader&, void*);
    bool (*ToJson)(JsonWriter&, const void*);
    bool (*FromJson)(const Json&, void*);
    void (*Clear)(void*);
};
template <class T>
inline constexpr ValueType TypeOf = {
    [](ByteWriter& out, const void* value) { Codec<T>::Write(out, *static_cast<const T*>(value)); },
    [](ByteReader& in, void* value) { return Codec<T>::Read(in, *static_cast<T*>(value)); },
    [](JsonWriter& out, const void* value) { return Codec<T>::ToJson(out, *static_cast<const T*>(value)); },
    [](const Json& json, void* value) { return Codec<T>::FromJson(json, *static_cast<T*>(value)); },
    [](void* value) { *static_cast<T*>(value) = T{}; }};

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

template <class T> struct Codec {
    static_assert(IsRecord<T>, "this type has no FIELDS(...) list and no codec: a record member must be a number, "
                               "text, ENUM, record, list, map, set, stack, optional or shared record");
    static void Write(ByteWriter& out, const T& value) { RecordOf<T>().Write(out, &value); }
    static bool Read(ByteReader& in, T& value) {
        value = T{};
        return RecordOf<T>().Read(in, &value);
    }
    static bool ToJson(JsonWriter& out, const T& value) {
        RecordOf<T>().ToJson(out, &value);
        return true;
    }
    static bool FromJson(const Json& json, T& value) { return RecordOf<T>().FromJson(json, &value); }
};

// ---- what the game calls

template <class T> std::string ToBytes(const T& value) {
    ByteWriter out;
    Codec<T>::Write(out, value);
    return std::move(out.Bytes);
}

// Throws a FormatError if the bytes are damaged or from a newer game.
template <class T> T FromBytes(std::string_view bytes) {
    ByteReader in(bytes);
    T value{};
    Codec<T>::Read(in, value);
    return value;
}

template <class T> std::string ToJson(const T& value, bool enumNames = false) {
    JsonWriter out;
    out.EnumNames = enumNames;
    Codec<T>::ToJson(out, value);
    return std::move(out.Text);
}

// Members missing from the text keep their values, and so do members whose value doesn't fit. Returns false if a value
// didn't fit or the text isn't JSON; `faults` then says why.
template <class T> bool FromJson(std::string_view text, T& value, std::vector<std::string>* faults = nullptr) {
    std::vector<std::string> found;
    try {
        JsonDocument document(text);
        if (!Codec<T>::FromJson(document.Root(), value))
            document.Root().Report(document.Root().Preview() + " does not fit");
        found = std::move(document.Faults());
    } catch (const FormatError& fault) { found.push_back(fault.what()); }
    bool fits = found.empty();
    if (faults) faults->insert(faults->end(), found.begin(), found.end());
    return fits;
}

// A save kept as text follows the rules of saved bytes: missing members are zero, and an unknown member means that a
// newer game wrote it. Throws a FormatError.
template <class T> T FromSavedJson(std::string_view text) {
    JsonDocument document(text);
    document.IsSave = true;
    T value{};
    if (!Codec<T>::FromJson(document.Root(), value))
        document.Root().Report(document.Root().Preview() + " does not fit");
    if (!document.Faults().empty()) throw FormatError(document.Faults().front());
    return value;
}

} // namespace engine
