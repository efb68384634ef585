/*
 * Read-only views of the configuration, split by the feature that asks, so that a caller can
 * depend on just the part it needs. IConfigurationService joins the energy bar, the wardrobe and
 * the image cache in one object. The feature flags are an interface apart and don't come with it.
 */
#pragma once
#include "Domains/Data/Configuration/GeneralConfiguration.h"
#include "Domains/Data/Configuration/IEnergyBarConfiguration.h"
#include "Domains/Data/Configuration/IWardrobeConfiguration.h"

class IImageCacheConfiguration {
public:
    virtual ~IImageCacheConfiguration() = default;
    virtual double MaxDaysImageCache() const = 0;
    virtual double MaxImageDownloadSeconds() const = 0;
    virtual int32_t MaxConcurrentDownloadsWifi() const = 0;
    virtual int32_t MaxConcurrentDownloads4G() const = 0;
    virtual int32_t MaxConcurrentDownloads3G() const = 0;
};

class IFeatureFlag {
public:
    virtual ~IFeatureFlag() = default;
    virtual bool IsRvStoreDiscountEnabled() const = 0;
    virtual bool IsTaskPanelEnabled() const = 0;
};

// The settings that belong to no single feature.
class IConfigurationService : public IEnergyBarConfiguration,
                              public IWardrobeConfiguration,
                              public IImageCacheConfiguration {
public:
    // Tells a missing configuration from one with real zeros, which the energy bar's values alone
    // can't.
    virtual bool IsConfigLoaded() const = 0;
    virtual const WardrobeSlotSetting* GetWardrobeSlotSetting(int32_t offerId) const = 0; // nullptr: no such offer
};
