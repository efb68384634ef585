#pragma once
#include <string_view>
#include <vector>

namespace engine {

// One entry of the list that FIELDS or ENUM was given: Id AS("i"), Happy = 3, Greeted MEMORY_ONLY.
struct ListedMember {
    std::string_view Name;
    std::string_view As;   // what AS("...") says, otherwise the name
    std::string_view Rest; // everything after the name
};
std::vector<ListedMember> SplitMembers(std::string_view list);

} // namespace engine
