#include "engine/core/Enum.h"
#include "engine/core/Json.h"
#include "engine/core/MemberList.h"

#include <charconv>
#include <cstdlib>
#include <string>

namespace engine {

EnumTable::EnumTable(std::string_view list) {
    int32_t next = 0;
    for (auto& member : SplitMembers(list)) {
        if (auto equals = member.Rest.rfind('='); equals != list.npos)
            next = int32_t(std::strtol(std::string(member.Rest.substr(equals + 1)).c_str(), nullptr, 0));
        Members.push_back({member.Name, member.As, next++});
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
    return IntegerFromText(name, number) ? ByValue(number) : nullptr;
}

const EnumTable::Member* EnumTable::ByText(std::string_view text) const {
    for (auto& member : Members)
        if (SameName(member.Display, text)) return &member;
    return ByName(text);
}

bool IntegerFromText(std::string_view text, int64_t& value) {
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    auto read = std::from_chars(text.data(), text.data() + text.size(), value);
    return read.ec == std::errc{} && read.ptr == text.data() + text.size();
}

} // namespace engine
