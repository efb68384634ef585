#pragma once
#include "Domains/Data/Offers/Configs/StoreOffers.h"
#include "Domains/Data/Popups/PopupData.h"

class StoreDiscountOfferPopupData : public PopupData {
public:
    explicit StoreDiscountOfferPopupData(RvDiscountOfferSetting setting) : OfferSetting(std::move(setting)) {}
    RvDiscountOfferSetting OfferSetting;
};
