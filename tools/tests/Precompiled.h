/*
 * Makes doctest print the compared values of a failed check as readable text. DOCTEST_STRINGIFY
 * sends them to Printed, which picks JSON for the types that hasJson accepts and leaves the others
 * to doctest.
 */
#pragma once
#include "engine/core/Core.h"

// Doctest's own templates call this through the macro below, so it must be declared before
// doctest.h is included. The definition has to wait for doctest::String.
template <class T> auto Printed(const T& value);
#define DOCTEST_CONFIG_SUPER_FAST_ASSERTS
#define DOCTEST_STRINGIFY(...) Printed(__VA_ARGS__)
#include <doctest/doctest.h>

template <> struct doctest::StringMaker<const char*> { // doctest would print the address
    static String convert(const char* text) { return text; }
};

// These have a JSON form too, but doctest already prints them well, so Printed uses JSON only for
// lists or records of them.
template <class T> constexpr bool isPlain = std::integral<T> || std::is_same_v<T, std::string>;
template <class T> constexpr bool hasJson = engine::IsRecord<T> || isPlain<T>;
template <class T>
    requires requires { EnumList(T{}); }
constexpr bool hasJson<T> = true;
// Containers ask for their elements, so a map from std::string to std::vector<int> counts, and a
// list of a type without JSON does not.
template <class T> constexpr bool hasJson<std::vector<T>> = hasJson<T>;
template <class T> constexpr bool hasJson<std::set<T>> = hasJson<T>;
template <class T> constexpr bool hasJson<std::optional<T>> = hasJson<T>;
template <class K, class V> constexpr bool hasJson<std::map<K, V>> = hasJson<K> && hasJson<V>;

// The values of a failed comparison. Without this, doctest prints records and lists as {?}.
template <class T> auto Printed(const T& value) {
    if constexpr (hasJson<T> && !isPlain<T>) return doctest::String(engine::ToJson(value, true).c_str());
    else return doctest::toString(value);
}

#include "Domains/Precompiled.h"
