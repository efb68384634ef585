#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Data/Store/StoreEnums.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/Widgets/PriceButton.h"
#include "engine/scene/Widgets/PictureButton.h"

// A part of the store. What it shows it reads anew at each opening.
class IStoreSection {
public:
    virtual ~IStoreSection() = default;
    virtual void Open() = 0;
};

// For the store, should it be open.
void ReportToStore(StoreEngagementType engagement);

// Sells one product for money at today's price. What was bought flies from here to where it belongs.
class InAppStoreButton : public Component {
public:
    Event<const Purchase&> Bought;
    void Setup(const std::string& productId, std::vector<ItemRewardData> shown = {}); // exactly these are given
    void SetReady(bool isReady);                                                      // off: something is missing yet
    void SetFlight(bool flies) { _flies = flies; } // off: somebody else shows what came

    void Created() override;
    DESIGN(Component, _discount)

private:
    void Show();
    void OnGranted(const Purchase& purchase);

    std::string _productId;
    std::vector<ItemRewardData> _shown; // none: what the sheets name
    bool _flies = true, _isReady = true, _isPaying = false;
    Ref<Object> _discount; // seen while a coupon makes it cheaper; may be none
    Ref<PriceButton> _price;
    Ref<PictureButton> _button;
    Inject<IPurchaseService> _purchases;
    Inject<IItemsRewardsController> _rewards;
};
