#pragma once

class DictionaryUtils {
public:
    // Compares two documents. The order of members doesn't matter, and numbers are compared to 4 decimal places.
    static bool DeepEquals(const Json& a, const Json& b);
};
