#pragma once
#include "Domains/Data/Offers/Configs/StoreOffers.h"
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Store/StoreEnums.h"

// The section that an opening shop shows.
struct StoreSectionOpenData {
    StoreSectionType TargetSection{};
    bool IsImmediately = false; // without scrolling there
};

class StorePopupData : public PopupData {
public:
    StorePopupData(StoreOpeningType trigger, std::string screen, std::optional<StoreSectionOpenData> section = {})
        : TriggerType(trigger), ScreenName(std::move(screen)), SectionOpenData(section) {}
    void SetTargetSection(StoreSectionType section, bool immediately) { SectionOpenData = {section, immediately}; }

    StoreOpeningType TriggerType;
    std::string ScreenName; // where the player came from
    std::optional<StoreSectionOpenData> SectionOpenData;
};

class StoreDiscountOfferPopupData : public PopupData {
public:
    explicit StoreDiscountOfferPopupData(RvDiscountOfferSetting setting) : OfferSetting(std::move(setting)) {}
    RvDiscountOfferSetting OfferSetting;
};
