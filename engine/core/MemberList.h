#pragma once
#include <string_view>
#include <vector>

namespace engine {

// One entry of the list that FIELDS or ENUM was given: Id AS("i"), Happy = 3, Greeted MEMORY_ONLY.
struct ListedMember {
    std::string_view Name;
    std::string_view As;   // the name in AS("..."), otherwise the member's own
    std::string_view Rest; // everything after the name
};
std::vector<ListedMember> SplitMembers(std::string_view list);

} // namespace engine
