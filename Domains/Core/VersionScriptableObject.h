/*
 * Holds the version and the build numbers of both platforms as plain text, given at construction
 * and replaceable by the setters. Nothing here checks their form.
 */
#pragma once
#include "Domains/Data/Core/IVersion.h"

class VersionScriptableObject : public Service, public IVersion {
public:
    VersionScriptableObject(std::string version, std::string androidBuildNumber, std::string iosBuildNumber)
        : _version(std::move(version)), _androidBuildNumber(std::move(androidBuildNumber)),
          _iosBuildNumber(std::move(iosBuildNumber)) {}
    std::string GetAndroidBuildNumber() const override { return _androidBuildNumber; }
    std::string GetIOSBuildNumber() const override { return _iosBuildNumber; }
    std::string GetVersion() const override { return _version; }
    /* Appends the Android build number on every platform, so version 2.6.0 with build 7 gives
       2.6.0.7. Without that number the version stands alone, with no trailing dot. */
    std::string GetFullVersion() const override {
        return _androidBuildNumber.empty() ? _version : _version + "." + _androidBuildNumber;
    }
    void SetVersion(std::string version) { _version = std::move(version); }
    void SetAndroidBuildNumber(std::string buildNumber) { _androidBuildNumber = std::move(buildNumber); }
    void SetIOSBuildNumber(std::string buildNumber) { _iosBuildNumber = std::move(buildNumber); }

private:
    std::string _version, _androidBuildNumber, _iosBuildNumber;
};
