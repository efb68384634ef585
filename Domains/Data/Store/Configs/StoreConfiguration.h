/*
 * Joins the separate store settings into one value that is parsed and compared as a whole.
 * Sections and triggers are defined here, while goody bags, deals and packs bring their own
 * structs from the included headers. A member named like its type needs the leading ::, since the
 * plain name would then mean the member.
 */
#pragma once
#include "Domains/Data/Offers/Configs/OfferConfigs.h"
#include "Domains/Data/Offers/Configs/StoreOffers.h"
#include "Domains/Data/Store/Configs/GoodyBagsConfiguration.h"
#include "Domains/Data/Store/Configs/StoreDeals.h"
#include "Domains/Data/Store/Configs/StorePacks.h"
#include "Domains/Data/Store/IStoreViewState.h"

struct StoreSection {
    int32_t SectionId = 0;
    std::string SectionName, SectionTitle;
    FIELDS(SectionId, SectionName, SectionTitle)
    bool operator==(const StoreSection&) const = default;
};

struct StoreTrigger {
    int32_t TriggerId = 0;
    StoreOpeningType StoreTriggerType{};
    // No value and 0 are different here, so test for presence before reading the number.
    std::optional<uint32_t> DailyCap;
    FIELDS(TriggerId, StoreTriggerType, DailyCap)
    bool operator==(const StoreTrigger&) const = default;
};

// Everything that the shop, offers and ads read from the configuration.
struct StoreConfiguration {
    std::vector<StoreSection> StoreSections;
    std::vector<StoreTrigger> StoreTriggers;
    ::InAppOffersConfiguration InAppOffersConfiguration;
    ::StoreBundlesConfiguration StoreBundlesConfiguration;
    ::LimitedTimeOffersConfiguration LimitedTimeOffersConfiguration;
    // Both share DealSettingsByOfferId, which groups rows into slots: OfferIds 1, 2, 1 give two
    // slots, the first with two options. The slots point into DealSettings, so they must not
    // outlive it.
    DealsConfigurationData DailyDealsConfigurationData, SampleStoreConfigurationData;
    ::GoodyBagsConfiguration GoodyBagsConfiguration;
    ::CurrencyPacksConfiguration CurrencyPacksConfiguration;
    ::EnergyRefillOffers EnergyRefillOffers;
    ::CaseRefillOffers CaseRefillOffers; // only the remote values contain them
    ::RemoveAdsOffers RemoveAdsOffers;
    ::RvDiscountOffers RvDiscountOffers;
    // From the remote values only: after these days without buying energy, the packs start small again.
    int32_t InAppOffersExpiryDays = 0;
    PersonalOffersConfigurationData PersonalOffersConfiguration;
    PapConfigurationsData PapConfigurations;
    std::vector<NoAdsSubstituteSetting> NoAdsSubstituteSettings;

    // The defaulted comparison covers all members, even one that is missing from this list.
    FIELDS(StoreSections, StoreTriggers, InAppOffersConfiguration, StoreBundlesConfiguration,
           LimitedTimeOffersConfiguration, DailyDealsConfigurationData, SampleStoreConfigurationData,
           GoodyBagsConfiguration, CurrencyPacksConfiguration, EnergyRefillOffers, CaseRefillOffers, RemoveAdsOffers,
           RvDiscountOffers, InAppOffersExpiryDays, PersonalOffersConfiguration, PapConfigurations,
           NoAdsSubstituteSettings)
    bool operator==(const StoreConfiguration&) const = default;
};
// One source file must instantiate this, or its callers fail to link.
extern template const RecordType& engine::RecordOf<StoreConfiguration>(); // compiled once, with its parser
