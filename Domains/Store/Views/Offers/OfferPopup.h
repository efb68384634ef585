#pragma once
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Store/Offers/OfferService.h"
#include "Domains/Store/Views/Offers/OfferPictures.h"
#include "Domains/Store/Views/StoreViews.h"

// The common part of both kinds of offer popups. Refreshes everything when it opens and when the offer's time ends, but
// never while the player is paying.
class BaseOfferPopup : public PopupUi, public IItemInfoDisplay {
public:
    void Created() override;
    void Open() override { Open({}); } // cancels the opening: the offer is missing
    void Open(PopupDataPtr data) override;
    DESIGN(PopupUi, _pictures, _closeButton, _buy, _things, _timer)

protected:
    virtual OfferType Kind() const = 0;
    virtual void ShowDetails(const OfferConfig&, const OfferOptionSetting&) {}
    virtual void ShowRewards(const std::vector<ItemRewardData>& rewards) = 0;

    template <class Cell> Ref<Cell> MakeCell(const std::string& name, const ItemRewardData& reward) {
        auto cell = Instantiate<Cell>(name, _things);
        _cells.push_back({reward, Ref<Object>(&cell->GetObject())});
        cell->GetObject().Name = "thing" + std::to_string(_cells.size());
        return cell;
    }
    void ShowInfo(const ItemConfig& item);
    void Sell(std::vector<ItemRewardData> rewards, bool isReady = true) {
        _buy->Setup(_productId, std::move(rewards));
        _buy->SetReady(isReady);
        _buy->GetObject().SetLocked(_isBought); // players can't pay twice
    }
    bool IsSold() const { return _purchases->IsAvailable(_productId); }

    Ref<Object> _things;
    Inject<IItemsDataProvider> _items;
    Inject<IPurchaseService> _purchases;

private:
    struct Cell {
        ItemRewardData Reward;
        Ref<Object> Place;
    };
    BaseOfferService& Offers() const { return BaseOfferService::Of(Kind()); }
    Task<> Prepare(std::shared_ptr<OfferPopupData> data);
    bool Setup(); // false: there is nothing to sell
    void OnTimeEnded();
    void OnBought(const Purchase& purchase);

    Ref<OfferPictures> _pictures;
    Ref<Button> _closeButton;
    Ref<InAppStoreButton> _buy;
    Ref<OfferCountdown> _timer;
    std::shared_ptr<OfferPopupData> _data;
    std::string _productId;
    std::vector<Cell> _cells;
    bool _isBought = false;
    Task<> _preparing;
    Running _leaving;
    Inject<IItemsRewardsController> _rewards;
    Inject<IStoreDataProvider> _bags;
};
