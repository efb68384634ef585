#pragma once

class IVersion {
public:
    virtual ~IVersion() = default;
    virtual std::string GetAndroidBuildNumber() const = 0;
    virtual std::string GetIOSBuildNumber() const = 0;
    virtual std::string GetVersion() const = 0;
    virtual std::string GetFullVersion() const = 0; // the version with its build number, as players see it
};
