#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Data/Widgets/TimerText.h"
#include "Domains/Store/ItemsStore.h"
#include "Domains/Store/Views/StoreViews.h"

namespace {

// One thing on a shelf.
class DailyItemOfferUI : public Component, public IItemInfoDisplay {
public:
    Event<> Bought;
    void Setup(ItemsStore& shelf, const ItemDeal& deal) {
        _shelf = &shelf;
        _deal = deal;
        auto& setting = deal.Setting;
        bool isSoldOut = deal.IsSoldOut(), isForVideo = setting.PurchaseType == "RV";
        _icon->SetPicture(ItemPicture(deal.Item->ID));
        _onSale->SetActive(!isSoldOut);
        _soldOut->SetActive(isSoldOut);
        _icon->GetObject().SetAlpha(isSoldOut ? 0.45f : 1);
        _left->SetText(setting.HasDailyCap() ? std::to_string(setting.DailyCapCount - deal.TimesBought) + "/" +
                                                   std::to_string(setting.DailyCapCount)
                                             : "");
        _rvButton->SetActive(!isSoldOut && isForVideo);
        _rvButton->Promise([&shelf, deal](Vec2 from) { shelf.Give(deal, from); });
        LogVideo();
        _buy->SetActive(!isSoldOut && !isForVideo);
        ShowPrice(setting);
    }
    void SetGround(const std::string& picture) { _ground->SetPicture(FindPicture(picture)); }
    void Created() override {
        Listen(_buy->GetObject().Get<Button>()->Clicked, &DailyItemOfferUI::PurchaseItem);
        Listen(_rvButton->Watched, [this] {
            ReportToStore(StoreEngagementType::RewardedVideo);
            Bought();
        });
        Listen(_rvButton->AvailabilityChanged, [this](bool) { LogVideo(); });
        Listen(_info->Clicked, [this] { ShowItemInfo(*_popupManager, _deal.Item->ID); });
    }
    DESIGN(Component, _ground, _icon, _left, _onSale, _soldOut, _info, _buy, _rvButton)

private:
    void LogVideo() { // only for things that a video pays for
        if (_rvButton->GetObject().Active()) _rvButton->LogAvailability("store offer reward-button");
    }
    void ShowPrice(const StoreDealSettings& setting) {
        bool isFree = setting.PurchaseType == "FREE", isForCoins = setting.PurchaseType == "COINS";
        _buy->GetObject().Get<PictureButton>()->SetLook(isFree ? "button-mint" : "button-cream");
        if (isFree) _buy->SetPrice("Free");
        else if (isForCoins) _buy->SetPrice(std::to_string(setting.CoinCost.value_or(0)), "coin");
        else _buy->SetPrice(std::to_string(setting.GemCost.value_or(0)), "gem");
    }
    void PurchaseItem() {
        auto& type = _deal.Setting.PurchaseType;
        if (!_shelf->TryBuy(_deal, _icon->GetObject().WorldPosition()))
            return ShowNotEnough(type == "COINS" ? CurrencyType::Coins : CurrencyType::Gems,
                                 _buy->GetObject().WorldPosition());
        ReportToStore(type == "FREE" ? StoreEngagementType::Free : StoreEngagementType::SoftCurrency);
        Bought();
    }

    Ref<Image> _ground, _icon;
    Ref<Label> _left;
    Ref<Object> _onSale, _soldOut; // visible only while the thing is on sale, or sold out
    Ref<Button> _info;
    Ref<PriceButton> _buy;
    Ref<RewardedAdButton> _rvButton;
    ItemsStore* _shelf = nullptr;
    ItemDeal _deal;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(DailyItemOfferUI)

// A shelf with single things.
class ItemsStoreUI : public Component, public IStoreSection {
public:
    void Created() override {
        Listen(_store->TurnedOver, [this] {
            if (GetObject().ActiveInTree()) Open();
        });
    }
    void Open() override {
        auto deals = Shelf().Deals();
        while (_cells.size() < deals.size()) {
            auto& cell = _cells.emplace_back(Instantiate<DailyItemOfferUI>(_cell, _row));
            cell->GetObject().Name = "slot" + std::to_string(_cells.size());
            cell->SetGround(_grounds[(_cells.size() - 1) % _grounds.size()]);
            Listen(cell->Bought, &ItemsStoreUI::Open);
        }
        for (size_t i = 0; i < _cells.size(); ++i) {
            _cells[i]->SetActive(i < deals.size());
            if (i < deals.size()) _cells[i]->Setup(Shelf(), deals[i]);
        }
    }
    DESIGN(Component, _row, _cell, _grounds)

protected:
    virtual ItemsStore& Shelf() = 0;
    Inject<StoreDataProvider> _store;

private:
    Ref<Object> _row;
    std::string _cell; // a template
    std::vector<std::string> _grounds;
    std::vector<Ref<DailyItemOfferUI>> _cells;
};

class DailyItemsStoreUi : public ItemsStoreUI {
public:
    void Open() override {
        ItemsStoreUI::Open();
        _timer->Follow(_store->Utc12Timer()); // a new timer each day
    }
    DESIGN(ItemsStoreUI, _timer)

private:
    ItemsStore& Shelf() override { return *_deals; }
    Ref<TimerText> _timer;
    Inject<DailyDeals> _deals;
};
COMPONENT(DailyItemsStoreUi)

class SampleItemsStoreUi : public ItemsStoreUI {
public:
    void Created() override {
        ItemsStoreUI::Created();
        _rvButton->Promise([samples = _samples](Vec2) { samples->Replace(); });
        Listen(_rvButton->Watched, [this] {
            ReportToStore(StoreEngagementType::RewardedVideo);
            Open();
        });
        Listen(_rvButton->AvailabilityChanged,
               [this](bool) { _rvButton->LogAvailability("sample store", "SampleItemsStoreUi"); });
    }
    void Open() override {
        ItemsStoreUI::Open();
        _rvButton->SetActive(!_consent->DidRefuse());
        _rvButton->LogAvailability("sample store");
    }
    DESIGN(ItemsStoreUI, _rvButton)

private:
    ItemsStore& Shelf() override { return *_samples; }
    Ref<RewardedAdButton> _rvButton;
    Inject<SampleStore> _samples;
    Inject<IConsentManager> _consent;
};
COMPONENT(SampleItemsStoreUi)

} // namespace
