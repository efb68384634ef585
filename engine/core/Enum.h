#pragma once
// Enumerations that know the names of their members, for JSON, sheets and messages:
//
//     ENUM(Mood, Calm, Happy AS("in high spirits"), Furious = 7)      // AS: display name
#include <concepts>
#include <cstdint>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#define AS(...)

#define ENUM(Name, ...)                                                                                                \
    enum class Name : int32_t { __VA_ARGS__ };                                                                         \
    [[maybe_unused]] constexpr const char* EnumList(Name) { return #__VA_ARGS__; }

namespace engine {

struct EnumTable {
    struct Member {
        std::string_view Name, Display;
        int32_t Value;
    };
    std::vector<Member> Members; // in the order of their declaration

    explicit EnumTable(std::string_view list);
    const Member* ByValue(int32_t value) const;
    const Member* ByName(std::string_view name) const; // finds a name in any letter case, or a number
    const Member* ByText(std::string_view text) const; // looks for a display name, then for a name as ByName does
};
template <class E> const EnumTable& EnumTableOf() {
    static const EnumTable table(EnumList(E{}));
    return table;
}
template <class T>
concept Enumeration = std::is_enum_v<T>;

// Returns false if the text isn't an integer or T can't hold it.
bool IntegerFromText(std::string_view text, int64_t& value);
template <std::integral T> bool IntegerFromText(std::string_view text, T& value) {
    int64_t integer;
    if (!IntegerFromText(text, integer) || !std::in_range<T>(integer)) return false;
    value = T(integer);
    return true;
}

} // namespace engine
