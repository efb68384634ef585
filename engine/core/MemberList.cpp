#include "engine/core/MemberList.h"

#include <algorithm>

namespace engine {

// Finds the next comma outside of brackets and quotes, or the end of the list.
static size_t EndOfMember(std::string_view list, size_t at) {
    bool quoted = false;
    for (int depth = 0; at < list.size() && (quoted || depth || list[at] != ','); ++at) {
        if (list[at] == '"') quoted = !quoted;
        else if (!quoted) depth += (list[at] == '(') - (list[at] == ')');
    }
    return at;
}

std::vector<ListedMember> SplitMembers(std::string_view list) {
    std::vector<ListedMember> members;
    for (size_t start = 0; (start = list.find_first_not_of(" \t\r\n", start)) != list.npos;) {
        auto nameEnd = std::min(list.find_first_of(" ,=\t\r\n", start), list.size());
        auto end = EndOfMember(list, nameEnd);
        auto name = list.substr(start, nameEnd - start), rest = list.substr(nameEnd, end - nameEnd);
        auto as = name;
        if (auto at = rest.find("AS(\""); at != list.npos) {
            as = rest.substr(at + 4);
            as = as.substr(0, as.find('"'));
        }
        members.push_back({name, as, rest});
        start = end + 1;
    }
    return members;
}

} // namespace engine
