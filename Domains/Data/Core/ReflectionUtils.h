#pragma once

class ReflectionUtils {
public:
    // The names of a record's saved members, as remote values use them.
    template <class T> static std::vector<std::string_view> GetPublicPropertyNamesWithGetSet() {
        std::vector<std::string_view> names;
        for (auto& field : RecordOf<T>().Fields)
            if (field.Saved) names.push_back(field.Name);
        return names;
    }
};
