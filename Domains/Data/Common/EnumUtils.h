#pragma once

// Finds the members of an enumeration by their names, in upper or lower case, or by their numbers.
template <Enumeration E> class EnumUtils {
public:
    static std::string GetDisplayName(E value) { // returns the value's number if it has no name
        auto member = EnumTableOf<E>().ByValue(int32_t(value));
        return member ? std::string(member->Display) : std::to_string(int32_t(value));
    }
    static std::optional<E> GetEnumTypeForDisplayName(std::string_view text) {
        return Found(EnumTableOf<E>().ByText(text));
    }
    static E GetEnumTypeForDisplayName(std::string_view text, E otherwise) {
        return GetEnumTypeForDisplayName(text).value_or(otherwise);
    }
    static std::optional<E> GetEnumValueForString(std::string_view name) {
        return Found(EnumTableOf<E>().ByName(name));
    }
    static std::vector<E> GetEnumValuesContainingString(std::string_view part) {
        std::vector<E> values;
        for (auto& member : EnumTableOf<E>().Members)
            for (size_t i = 0; i + part.size() <= member.Name.size(); ++i)
                if (SameName(member.Name.substr(i, part.size()), part)) {
                    values.push_back(E(member.Value));
                    break;
                }
        return values;
    }
    static std::vector<E> GetValues() { // returns all values, from the lowest to the highest
        std::vector<E> values;
        for (auto& member : EnumTableOf<E>().Members) values.push_back(E(member.Value));
        std::ranges::sort(values);
        return values;
    }

private:
    static std::optional<E> Found(const EnumTable::Member* member) {
        return member ? std::optional(E(member->Value)) : std::nullopt;
    }
};
