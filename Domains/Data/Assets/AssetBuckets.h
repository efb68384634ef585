#pragma once
#include "Domains/Data/Core/EnvironmentUtils.h"

// The place on a content server for one kind of content.
struct AssetBucketSetting {
    ::EnvironmentType EnvironmentType{};
    std::string BucketId;
    std::string BucketName; // the game looks it up by this name
    std::string BadgeId;    // the release to use
    FIELDS(EnvironmentType, BucketId, BucketName, BadgeId)
};

struct AssetsBucketsConfiguration {
    std::vector<AssetBucketSetting> AssetBuckets;
    FIELDS(AssetBuckets)
};

class IBucketAssetsProvider {
public:
    virtual ~IBucketAssetsProvider() = default;
    virtual const AssetBucketSetting* GetBucketSetting(const std::string& bucketName) const = 0; // null: there is none
};
