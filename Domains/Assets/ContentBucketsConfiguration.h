/*
 * Looks up which content bucket belongs to a pair of environment and platform. Both public ways to
 * a bucket id go through GetEnvironmentConfig, which searches the entries in order. The variant
 * without parameters takes the pair from EnvironmentUtils.
 */
#pragma once
#include "Domains/Data/Core/EnvironmentUtils.h"

struct ContentEnvironmentConfig : IEnvironmentConfig {
    std::string BucketId, BucketName;
    PlatformTargetType Platform{};
    EnvironmentType Environment{};
    bool Debug = false;

    PlatformTargetType GetPlatformType() const override { return Platform; }
    EnvironmentType GetEnvironmentType() const override { return Environment; }
    bool IsDebug() const override { return Debug; }
};

// The bucket that each build uses. The first matching entry counts.
class ContentBucketsConfiguration : public IEnvironmentConfigAsset {
public:
    std::vector<ContentEnvironmentConfig> EnvironmentConfigs;

    // The pointer leads into EnvironmentConfigs, so adding or removing entries can make it
    // invalid. It is null if no entry has both values.
    const ContentEnvironmentConfig* GetEnvironmentConfig(EnvironmentType environment,
                                                         PlatformTargetType platform) const override {
        for (auto& config : EnvironmentConfigs)
            if (config.Environment == environment && config.Platform == platform) return &config;
        return nullptr;
    }
    bool SetActiveConfigFor(EnvironmentType environment, PlatformTargetType platform) override {
        // Stores nothing: the pointer becomes a bool that says whether there is an entry for the
        // pair.
        return GetEnvironmentConfig(environment, platform);
    }
    // Returns an empty text if there is none.
    std::string GetContentBucketId(EnvironmentType environment, PlatformTargetType platform) const {
        auto* config = GetEnvironmentConfig(environment, platform);
        return config ? config->BucketId : std::string();
    }
    std::string GetContentBucketIdForCurrentEnvironment() const {
        return GetContentBucketId(EnvironmentUtils::GetEnvironmentType(), EnvironmentUtils::GetPlatformTargetType());
    }
};
