#pragma once

class DictionaryUtils {
public:
    // Whether two documents say the same: members in any order, numbers equal to 4 decimal places.
    static bool DeepEquals(const Json& a, const Json& b);
};
