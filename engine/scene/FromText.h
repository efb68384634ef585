#pragma once
// Values as a designer writes them in templates: numbers, "10 20", "#FF7FA3", names of enumerations. To use a type of
// your own as a designer field, write such a function in its namespace. It returns false for a text that it can't read.
#include "engine/core/Core.h"

namespace engine {

bool FromText(std::string_view text, bool& value);
bool FromText(std::string_view text, int& value);
bool FromText(std::string_view text, int64_t& value);
bool FromText(std::string_view text, float& value);
bool FromText(std::string_view text, double& value);
bool FromText(std::string_view text, std::string& value);
bool FromText(std::string_view text, Vec2& value);
bool FromText(std::string_view text, Rect& value);
bool FromText(std::string_view text, Color& value);
bool FromText(std::string_view text, const EnumTable& names, int32_t& value);
template <Enumeration E> bool FromText(std::string_view text, E& value) {
    int32_t number = 0;
    bool known = FromText(text, EnumTableOf<E>(), number);
    if (known) value = E(number);
    return known;
}
template <class T>
concept Textual = requires(T& value) { FromText(std::string_view(), value); };

// What the designer should write instead, for the message of a fault.
template <class T> std::string Expected() {
    if constexpr (std::is_same_v<T, bool>) return "true or false";
    else if constexpr (std::is_integral_v<T>) return "a whole number";
    else if constexpr (std::is_floating_point_v<T>) return "a number";
    else if constexpr (std::is_same_v<T, Vec2>) return "two numbers, like \"10 20\"";
    else if constexpr (std::is_same_v<T, Rect>) return "four numbers";
    else if constexpr (std::is_same_v<T, Color>) return "a colour like #FF7FA3 or #FF7FA380";
    else if constexpr (Enumeration<T>) {
        std::string names;
        for (auto& m : EnumTableOf<T>().Members) names += (names.empty() ? "" : ", ") + std::string(m.Name);
        return "one of " + names;
    } else return "another value";
}

} // namespace engine
