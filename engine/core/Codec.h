#pragma once
// How each kind of value becomes saved bytes and JSON. A codec has four functions:
//
//     Write, ToJson   ToJson returns false if there is nothing to write
//     Read            returns false for null, the value is then empty
//     FromJson        returns false if the JSON doesn't fit, the value is then untouched
#include "engine/core/Binary.h"
#include "engine/core/DateTime.h"
#include "engine/core/Decimal.h"
#include "engine/core/Enum.h"
#include "engine/core/Int2.h"
#include "engine/core/Json.h"
#include "engine/core/Math.h"
#include "engine/core/Protected.h"

#include <algorithm>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <utility>
#include <vector>

namespace engine {

template <class T> struct Codec; // the codec for records is in Record.h

// ---- single values

bool IntegerFromJson(const Json& json, int64_t& value);
bool RealFromJson(const Json& json, double& value);
bool EnumFromJson(const Json& json, int32_t& value, const EnumTable& table);
void EnumToJson(JsonWriter& out, int32_t value, const EnumTable& table);

template <> struct Codec<bool> {
    static void Write(ByteWriter& out, bool value) { out.Put(value); }
    static bool Read(ByteReader& in, bool& value) {
        value = in.Get<uint8_t>() != 0;
        return true;
    }
    static bool ToJson(JsonWriter& out, bool value) {
        out.Text += value ? "true" : "false";
        return true;
    }
    static bool FromJson(const Json& json, bool& value) {
        if (json.Kind() != JsonKind::Bool) return false;
        value = json.Yes();
        return true;
    }
};

template <class T> struct NumberCodec {
    static void Write(ByteWriter& out, T value) { out.Put(value); }
    static bool Read(ByteReader& in, T& value) {
        value = in.Get<T>();
        return true;
    }
};
template <std::integral T> struct Codec<T> : NumberCodec<T> {
    static bool ToJson(JsonWriter& out, T value) {
        out.Whole(int64_t(value));
        return true;
    }
    static bool FromJson(const Json& json, T& value) {
        int64_t integer;
        if (!IntegerFromJson(json, integer) || !std::in_range<T>(integer)) return false;
        value = T(integer);
        return true;
    }
};
template <std::floating_point T> struct Codec<T> : NumberCodec<T> {
    static bool ToJson(JsonWriter& out, T value) {
        out.Real(value);
        return true;
    }
    static bool FromJson(const Json& json, T& value) {
        double real;
        if (!RealFromJson(json, real)) return false;
        value = T(real);
        return true;
    }
};
template <Enumeration T> struct Codec<T> : NumberCodec<T> {
    static bool ToJson(JsonWriter& out, T value) {
        EnumToJson(out, int32_t(value), EnumTableOf<T>());
        return true;
    }
    static bool FromJson(const Json& json, T& value) {
        int32_t number;
        if (!EnumFromJson(json, number, EnumTableOf<T>())) return false;
        value = T(number);
        return true;
    }
};

#define VALUE_CODEC(T)                                                                                                 \
    template <> struct Codec<T> {                                                                                      \
        static void Write(ByteWriter&, const T&);                                                                      \
        static bool Read(ByteReader&, T&);                                                                             \
        static bool ToJson(JsonWriter&, const T&);                                                                     \
        static bool FromJson(const Json&, T&);                                                                         \
    }
using IntPair = std::pair<int32_t, int32_t>;
VALUE_CODEC(std::string);
VALUE_CODEC(Decimal);
VALUE_CODEC(DateTime);
VALUE_CODEC(Int2);
VALUE_CODEC(IntPair);
VALUE_CODEC(Color); // written in JSON as RRGGBBAA
#undef VALUE_CODEC

// Hexadecimal digits, with or without "#": one for each channel or two, with or without alpha.
bool ParseColor(std::string_view text, Color& out);

// A protected number takes a block of fixed size in a record or a map, but is a plain number inside a list.
template <class T> struct Codec<Protected<T>> {
    static void Write(ByteWriter& out, const Protected<T>& value) {
        out.Put(T(value));
        out.Zeros(Protected<T>::BlockSize - sizeof(T));
    }
    static bool Read(ByteReader& in, Protected<T>& value) {
        value = in.Get<T>();
        in.Take(Protected<T>::BlockSize - sizeof(T));
        return true;
    }
    static bool ToJson(JsonWriter& out, const Protected<T>& value) { return Codec<T>::ToJson(out, value); }
    static bool FromJson(const Json& json, Protected<T>& value) {
        T plain;
        if (!Codec<T>::FromJson(json, plain)) return false;
        value = plain;
        return true;
    }
};
template <class T> void WriteElement(ByteWriter& out, const T& value) { Codec<T>::Write(out, value); }
template <class T> void WriteElement(ByteWriter& out, const Protected<T>& value) { out.Put(T(value)); }
template <class T> void ReadElement(ByteReader& in, T& value) { Codec<T>::Read(in, value); }
template <class T> void ReadElement(ByteReader& in, Protected<T>& value) { value = in.Get<T>(); }

// ---- collections

template <class List> struct ListCodec {
    using T = typename List::value_type;

    static void Write(ByteWriter& out, const List& list) {
        out.Put(int32_t(list.size()));
        for (const T& element : list) WriteElement(out, element);
    }
    static bool Read(ByteReader& in, List& list) {
        list.clear();
        int32_t count = in.Count();
        for (int32_t i = 0; i < count; ++i) {
            T element{};
            ReadElement(in, element);
            list.insert(list.end(), std::move(element));
        }
        return count >= 0;
    }
    static bool ToJson(JsonWriter& out, const List& list) {
        out.Open('[');
        for (const T& element : list) {
            out.Comma();
            Codec<T>::ToJson(out, element);
        }
        out.Close(']');
        return true;
    }
    static bool FromJson(const Json& json, List& list) {
        if (json.Kind() != JsonKind::List && json.Kind() != JsonKind::Null) return false;
        List read;
        for (auto [name, item] : json) {
            T element{};
            if (!Codec<T>::FromJson(item, element)) return false;
            read.insert(read.end(), std::move(element));
        }
        list = std::move(read);
        return true;
    }
};
template <class T> struct Codec<std::vector<T>> : ListCodec<std::vector<T>> {};
template <class T> struct Codec<std::set<T>> : ListCodec<std::set<T>> {};

// A last-in-first-out pile. Bytes hold it from the bottom up, JSON from the top down.
template <class T> struct Stack {
    std::vector<T> Items; // the top is the last one
    bool operator==(const Stack&) const = default;
};
template <class T> struct Codec<Stack<T>> {
    using Items = Codec<std::vector<T>>;
    static void Write(ByteWriter& out, const Stack<T>& stack) { Items::Write(out, stack.Items); }
    static bool Read(ByteReader& in, Stack<T>& stack) { return Items::Read(in, stack.Items); }
    static bool ToJson(JsonWriter& out, const Stack<T>& stack) {
        return Items::ToJson(out, {stack.Items.rbegin(), stack.Items.rend()});
    }
    static bool FromJson(const Json& json, Stack<T>& stack) {
        if (!Items::FromJson(json, stack.Items)) return false;
        std::reverse(stack.Items.begin(), stack.Items.end());
        return true;
    }
};

// Keys of a map are texts in JSON. Members of enumerations are written as numbers, so that they can be renamed, but
// their names can be read, too.
template <class K> std::string KeyToText(const K& key) {
    if constexpr (std::is_same_v<K, std::string>) return key;
    else return std::to_string(int64_t(key));
}
template <std::integral K> bool KeyFromText(std::string_view text, K& key) { return IntegerFromText(text, key); }
template <Enumeration K> bool KeyFromText(std::string_view text, K& key) {
    int32_t number;
    if (auto member = EnumTableOf<K>().ByName(text)) number = member->Value;
    else if (!IntegerFromText(text, number)) return false;
    key = K(number);
    return true;
}
inline bool KeyFromText(std::string_view text, std::string& key) {
    key = text;
    return true;
}

template <class K, class V> struct Codec<std::map<K, V>> {
    using Map = std::map<K, V>;
    static void Write(ByteWriter& out, const Map& map) {
        out.Put(int32_t(map.size()));
        for (auto& [key, element] : map) {
            Codec<K>::Write(out, key);
            Codec<V>::Write(out, element);
        }
    }
    static bool Read(ByteReader& in, Map& map) {
        map.clear();
        int32_t count = in.Count();
        for (int32_t i = 0; i < count; ++i) {
            K key{};
            Codec<K>::Read(in, key);
            Codec<V>::Read(in, map[std::move(key)]);
        }
        return count >= 0;
    }
    static bool ToJson(JsonWriter& out, const Map& map) {
        out.Open('{');
        for (auto& [key, element] : map) {
            out.Key(KeyToText(key));
            Codec<V>::ToJson(out, element);
        }
        out.Close('}');
        return true;
    }
    static bool FromJson(const Json& json, Map& map) {
        if (json.Kind() != JsonKind::Object && json.Kind() != JsonKind::Null) return false;
        Map read;
        for (auto [name, item] : json) {
            K key{};
            if (!KeyFromText(name, key) || !Codec<V>::FromJson(item, read[std::move(key)])) return false;
        }
        map = std::move(read);
        return true;
    }
};

// ---- values that may be absent

struct AnyCall {
    template <class... A> void operator()(A&&...) const {}
};
template <class T>
concept IsRecord = requires(T& record) { record.Listed(AnyCall{}); };
// A record begins with the number of its members, everything else with its size. Neither can be what this writes.
template <class T> void WriteAbsent(ByteWriter& out) {
    if constexpr (IsRecord<T>) out.Put<uint8_t>(255);
    else out.Put<int32_t>(-1);
}

template <class T> struct Codec<std::optional<T>> {
    using Optional = std::optional<T>;
    // Values of a fixed size have room for themselves even when they are absent.
    static constexpr bool Fixed = std::is_arithmetic_v<T> || Enumeration<T> || std::is_same_v<T, DateTime>;
    static constexpr size_t Padding = alignof(T) - 1;

    static void Write(ByteWriter& out, const Optional& value) {
        if constexpr (Fixed) {
            out.Put(uint8_t(value.has_value()));
            out.Zeros(Padding);
            out.Put(value.value_or(T{}));
        } else if (value) Codec<T>::Write(out, *value);
        else WriteAbsent<T>(out);
    }
    static bool Read(ByteReader& in, Optional& value) {
        bool there = true;
        if constexpr (Fixed) {
            there = in.Get<uint8_t>() != 0;
            in.Take(Padding);
        }
        if (!Codec<T>::Read(in, value.emplace()) || !there) value.reset();
        return true;
    }
    static bool ToJson(JsonWriter& out, const Optional& value) { return value && Codec<T>::ToJson(out, *value); }
    static bool FromJson(const Json& json, Optional& value) {
        Optional read;
        if (json.Kind() != JsonKind::Null && !Codec<T>::FromJson(json, read.emplace())) return false;
        value = std::move(read);
        return true;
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
    static void Write(ByteWriter& out, const Shared<T>& value) {
        if (value) Codec<T>::Write(out, *value);
        else WriteAbsent<T>(out);
    }
    static bool Read(ByteReader& in, Shared<T>& value) {
        value = std::make_shared<T>();
        if (!Codec<T>::Read(in, *value)) value.reset();
        return true;
    }
    static bool ToJson(JsonWriter& out, const Shared<T>& value) { return value && Codec<T>::ToJson(out, *value); }
    static bool FromJson(const Json& json, Shared<T>& value) {
        Shared<T> read;
        if (json.Kind() != JsonKind::Null) {
            read = std::make_shared<T>();
            if (!Codec<T>::FromJson(json, *read)) return false;
        }
        value = std::move(read);
        return true;
    }
};

} // namespace engine
