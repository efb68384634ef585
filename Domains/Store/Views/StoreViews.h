#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Data/Store/StoreEnums.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/Widgets/PriceButton.h"
#include "engine/scene/Widgets/PictureButton.h"

// A section of the store. Open refreshes everything that it shows.
class IStoreSection {
public:
    virtual ~IStoreSection() = default;
    virtual void Open() = 0;
};

// For the store's statistics. Does nothing while the store is closed.
void ReportToStore(StoreEngagementType engagement);

// Sells one product for money, at the current price. The rewards fly from here to their places.
class InAppStoreButton : public Component {
public:
    Event<const Purchase&> Bought;
    // The player gets exactly the rewards in `shown`.
    void Setup(const std::string& productId, std::vector<ItemRewardData> shown = {});
    void SetReady(bool isReady);                   // false: the player has to do something first
    void SetFlight(bool flies) { _flies = flies; } // false: the owner shows the rewards

    void Created() override;
    DESIGN(Component, _discount)

private:
    void Show();
    void OnGranted(const Purchase& purchase);

    std::string _productId;
    std::vector<ItemRewardData> _shown; // empty: the rewards in the sheets
    bool _flies = true, _isReady = true, _isPaying = false;
    Ref<Object> _discount; // visible while a coupon is running; may be missing
    Ref<PriceButton> _price;
    Ref<PictureButton> _button;
    Inject<IPurchaseService> _purchases;
    Inject<IItemsRewardsController> _rewards;
};
