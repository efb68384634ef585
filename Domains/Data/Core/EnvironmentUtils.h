#pragma once

ENUM(EnvironmentType, TesselEditor AS("editor") = 0, Development AS("dev") = 1, Qa AS("qa") = 2,
     Staging AS("staging") = 3, Production AS("production") = 4)
ENUM(PlatformTargetType, TesselEditor = 0, Android = 1, IOS = 2, Desktop = 3)

// The environment and the platform that this program was built for.
class EnvironmentUtils {
public:
#ifdef OTTILIE_PRODUCTION
    static constexpr EnvironmentType GetEnvironmentType() { return EnvironmentType::Production; }
#else
    static constexpr EnvironmentType GetEnvironmentType() { return EnvironmentType::Development; }
#endif
    static constexpr PlatformTargetType GetPlatformTargetType() { return PlatformTargetType::Desktop; }
};

// Settings that belong to one environment and platform.
class IEnvironmentConfig {
public:
    virtual ~IEnvironmentConfig() = default;
    virtual PlatformTargetType GetPlatformType() const = 0;
    virtual EnvironmentType GetEnvironmentType() const = 0;
    virtual bool IsDebug() const = 0;
};

class IEnvironmentConfigAsset {
public:
    virtual ~IEnvironmentConfigAsset() = default;
    virtual const IEnvironmentConfig*
    GetEnvironmentConfig(EnvironmentType environmentType,
                         PlatformTargetType platform) const = 0; // null: there is none
    virtual bool SetActiveConfigFor(EnvironmentType environmentType,
                                    PlatformTargetType platform) = 0; // false: there is none
};
