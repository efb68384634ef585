#pragma once

class ReflectionUtils {
public:
    // The members of a record that JSON and the remote values know, by name.
    template <class T> static std::vector<std::string_view> GetPublicPropertyNamesWithGetSet() {
        std::vector<std::string_view> names;
        for (auto& field : RecordOf<T>().Fields)
            if (field.Saved) names.push_back(field.Name);
        return names;
    }
};
