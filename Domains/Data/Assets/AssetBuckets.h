#pragma once
#include "Domains/Data/Core/EnvironmentUtils.h"

// Where a content server keeps one kind of content.
struct AssetBucketSetting {
    ::EnvironmentType EnvironmentType{};
    std::string BucketId;
    std::string BucketName; // by which the game asks for it
    std::string BadgeId;    // the release in it
    FIELDS(EnvironmentType, BucketId, BucketName, BadgeId)
};

struct AssetsBucketsConfiguration {
    std::vector<AssetBucketSetting> AssetBuckets;
    FIELDS(AssetBuckets)
};

class IBucketAssetsProvider {
public:
    virtual ~IBucketAssetsProvider() = default;
    virtual const AssetBucketSetting* GetBucketSetting(const std::string& bucketName) const = 0; // or none
};
