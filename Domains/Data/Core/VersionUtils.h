#pragma once

// Versions of the game are texts of 3 or 4 numbers: 2.6.0. A text that is none is never greater than anything.
class VersionUtils {
public:
    static bool IsValidVersionString(std::string_view version);
    static bool IsVersionGreater(std::string_view version1, std::string_view version2);

    // The greatest valid one in plain form; nothing when there is none.
    template <class Texts> static std::optional<std::string> GetLatestVersion(const Texts& versions) {
        std::string_view latest;
        for (std::string_view version : versions)
            if (IsValidVersionString(version) && (latest.empty() || IsVersionGreater(version, latest)))
                latest = version;
        if (latest.empty()) return {};
        return Normalised(latest);
    }

private:
    static std::string Normalised(std::string_view version);
};
