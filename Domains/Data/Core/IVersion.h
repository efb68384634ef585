#pragma once

class IVersion {
public:
    virtual ~IVersion() = default;
    virtual std::string GetAndroidBuildNumber() const = 0;
    virtual std::string GetIOSBuildNumber() const = 0;
    virtual std::string GetVersion() const = 0;
    virtual std::string GetFullVersion() const = 0; // with the build number, as shown to players
};
