#pragma once

// Compares versions of the game, which have 3 or 4 numbers: 2.6.0. An invalid version is never greater than another
// one.
class VersionUtils {
public:
    static bool IsValidVersionString(std::string_view version);
    static bool IsVersionGreater(std::string_view version1, std::string_view version2);

    // Returns the greatest valid version, without blanks or leading zeros, or nullopt if there is none.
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
