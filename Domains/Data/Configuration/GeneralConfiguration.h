/*
 * Two records of settings for the whole game: one of numbers and tables, one of switches. Their
 * initializers matter, because a value that no source supplies keeps them. Both compare member by
 * member, so a new member takes part in the comparison by itself but still has to be named in
 * FIELDS.
 */
#pragma once
#include "Domains/Data/Currency/EnergyBarSetting.h"
#include "Domains/Data/Items/Storage/WardrobeSlotSetting.h"
#include "Domains/Data/Mediation/RvMiniGameConfig.h"
#include "Domains/Data/PiggyBank/PiggyBankSetting.h"
#include "Domains/Data/Popups/PopupPriority.h"

struct GeneralConfiguration {
    // The leading :: is needed because the member has the name of its type. Empty means that there
    // is no setting at all, which differs from a setting of zeros.
    std::optional<::EnergyBarSetting> EnergyBarSetting;
    std::vector<PiggyBankSetting> PiggyBankSettings;
    // GeneralConfigurationParser has no table for this or the other plain numbers, so they are
    // still 0 after the sheet is read.
    double MaxDaysImageCache = 0;
    int32_t MaxBackgroundTimeSeconds = 0;
    std::vector<WardrobeSlotSetting> WardrobeSlotSettings;
    int32_t MaxWardrobeSlots = 0;
    int32_t MinWardrobeEpisode = 0;
    int32_t WardrobeSlotIncreaseCount = 0;
    float WardrobeSlotPriceModifier = 0;
    double MaxImageDownloadSeconds = 0;
    int32_t MaxConcurrentDownloadsWifi = 0;
    int32_t MaxConcurrentDownloads4G = 0;
    int32_t MaxConcurrentDownloads3G = 0;
    int32_t MaxConcurrentDownloadsMin = 0;
    std::vector<PopupPriority> PopupPriorities;
    std::vector<RvMiniGameConfig> RvMiniGameConfigs;

    FIELDS(EnergyBarSetting, PiggyBankSettings, MaxDaysImageCache, MaxBackgroundTimeSeconds, WardrobeSlotSettings,
           MaxWardrobeSlots, MinWardrobeEpisode, WardrobeSlotIncreaseCount, WardrobeSlotPriceModifier,
           MaxImageDownloadSeconds, MaxConcurrentDownloadsWifi, MaxConcurrentDownloads4G, MaxConcurrentDownloads3G,
           MaxConcurrentDownloadsMin, PopupPriorities, RvMiniGameConfigs)
    bool operator==(const GeneralConfiguration&) const = default;
};
extern template const RecordType& engine::RecordOf<GeneralConfiguration>(); // compiled once, with its sheet

// Parts of the game that can be switched off.
struct FeatureFlagsConfiguration {
    bool RvStoreDiscount = false;
    bool TaskPanelUi = true;
    FIELDS(RvStoreDiscount, TaskPanelUi)
    bool operator==(const FeatureFlagsConfiguration&) const = default;
};
