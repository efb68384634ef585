#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Store/StoreCashier.h"
#include "Domains/Store/Views/StoreViews.h"
#include "engine/scene/Moves.h"

namespace {

// The contents of a goody bag that was just bought.
class GoodyBagItemPopupData : public PopupData {
public:
    GoodyBagItemPopupData(std::vector<ItemRewardData> items, const Sprite* closedBag, std::string openBag,
                          Vec2 position)
        : Items(std::move(items)), ClosedBag(closedBag), OpenBag(std::move(openBag)), Position(position) {}
    std::vector<ItemRewardData> Items;
    const Sprite* ClosedBag;
    std::string OpenBag;
    Vec2 Position; // where the bag was
};

const ItemConfig* BagOfOffer(int32_t offerId) { // each offer has a bag of the same rank on the board
    return Inject<IItemsDataProvider>()->GetItemOfRankAndCollection(offerId, ItemCollectionType::GoodyBags);
}

// ---- in the store

class GoodyBagUI : public Component, public IItemInfoDisplay {
public:
    bool Setup() { // false: there is no such bag for sale
        auto* bag = _store->Config().GoodyBagsConfiguration.PriceOf(_offerId);
        if (!bag || _contents->DrawGoodyBag(_offerId).empty()) return false;
        _bag = *bag;
        _buy->SetActive(bool(bag->CoinsCost));
        _iap->SetActive(!bag->CoinsCost);
        if (bag->CoinsCost) _buy->SetPrice(std::to_string(*bag->CoinsCost), "coin");
        else _iap->Setup(bag->OfferName);
        return true;
    }
    void Created() override {
        _ground->SetPicture(FindPicture(_niche));
        if (auto* bag = BagOfOffer(_offerId)) _icon->SetPicture(ItemPicture(bag->ID));
        _iap->SetFlight(false);
        Listen(_buy->GetObject().Get<Button>()->Clicked, &GoodyBagUI::OnPurchase);
        Listen(_iap->Bought, [this](const Purchase& purchase) { ShowThings(purchase.Rewards); });
        Listen(_info->Clicked, &GoodyBagUI::ShowDetails);
    }
    DESIGN(Component, _offerId, _picture, _niche, _ground, _icon, _info, _buy, _iap)

private:
    void OnPurchase() {
        auto things = _cashier->TryBuyGoodyBag(_bag);
        if (things.empty()) return ShowNotEnough(CurrencyType::Coins, _buy->GetObject().WorldPosition());
        ReportToStore(StoreEngagementType::SoftCurrency);
        ShowThings(std::move(things));
    }
    void ShowThings(std::vector<ItemRewardData> things) {
        CloseAllDetailsPopup(*_popupManager);
        _popupManager->PresentPopup(PopupType::GoodyBagItem,
                                    std::make_shared<GoodyBagItemPopupData>(std::move(things), _icon->ShownPicture(),
                                                                            _picture,
                                                                            _icon->GetObject().WorldPosition()),
                                    -1, PopupPresentationMode::Additive);
    }
    void ShowDetails() {
        auto details = std::make_shared<GoodyBagDetailsPopupData>(_contents->GoodyBagItems(_offerId), _offerId,
                                                                  int32_t(StoreContents::ThingsInABag));
        details->GoodyBagPurchaseCallback = [self = Ref(this)] {
            if (self) self->OnPurchase();
        };
        ShowGoodyBagInfo(*_popupManager, details);
    }

    int32_t _offerId = 0;
    std::string _picture, _niche; // pictures of the open bag and of the background
    Ref<Image> _ground, _icon;
    Ref<Button> _info;
    Ref<PriceButton> _buy;
    Ref<InAppStoreButton> _iap;
    GoodyBagOfferPricingSetting _bag;
    Inject<StoreDataProvider> _store;
    Inject<StoreContents> _contents;
    Inject<StoreCashier> _cashier;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(GoodyBagUI)

class GoodyBagsParent : public Component, public IStoreSection {
public:
    void Open() override {
        for (auto& bag : _goodyBags) bag->SetActive(bag->Setup());
    }
    DESIGN(Component, _goodyBags)

private:
    std::vector<Ref<GoodyBagUI>> _goodyBags;
};
COMPONENT(GoodyBagsParent)

// ---- what a bag may contain

class GoodyBagDetailPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::GoodyBagDetails; }
    void Created() override {
        _iapButton->SetFlight(false);
        Listen(_coinsButton->GetObject().Get<Button>()->Clicked, [this] {
            if (_buy) _buy();
        });
    }
    using PopupUi::Open;
    void Open(PopupDataPtr data) override {
        auto bag = std::dynamic_pointer_cast<GoodyBagDetailsPopupData>(data);
        if (!bag) return _popupManager->CancelOpenAction(Type());
        _buy = bag->GoodyBagPurchaseCallback;
        if (auto* item = BagOfOffer(bag->BackgroundID)) {
            _icon->SetPicture(ItemPicture(item->ID));
            _titleText->SetText(item->DisplayName);
        }
        _explanation->SetText("Holds " + std::to_string(bag->ThingsCount) + " of these, drawn at these odds");
        for (size_t i = 0; i < _itemPercentageDisplay.size(); ++i) {
            auto* item = i < bag->Items.size() ? _items->GetItem(bag->Items[i].ItemId) : nullptr;
            _itemPercentageDisplay[i]->SetActive(item);
            if (item) _itemPercentageDisplay[i]->Setup(*item, std::to_string(bag->Items[i].Amount) + "%");
        }
        ShowPrice(_store->Config().GoodyBagsConfiguration.PriceOf(bag->BackgroundID));
        PopupUi::Open();
    }
    DESIGN(PopupUi, _icon, _titleText, _explanation, _itemPercentageDisplay, _coinsButton, _iapButton)

private:
    void ShowPrice(const GoodyBagOfferPricingSetting* price) { // bags on the board aren't for sale
        _coinsButton->SetActive(_buy && price && price->CoinsCost);
        _iapButton->SetActive(_buy && price && !price->CoinsCost);
        if (_buy && price && price->CoinsCost) _coinsButton->SetPrice(std::to_string(*price->CoinsCost), "coin");
        else if (_buy && price) _iapButton->Setup(price->OfferName);
    }

    Ref<Image> _icon;
    Ref<Label> _titleText, _explanation;
    std::vector<Ref<ItemPercentageDisplay>> _itemPercentageDisplay;
    Ref<PriceButton> _coinsButton;
    Ref<InAppStoreButton> _iapButton;
    std::function<void()> _buy;
    Inject<IItemsDataProvider> _items;
    Inject<StoreDataProvider> _store;
};
COMPONENT(GoodyBagDetailPopup)

// ---- what a bag contained

// The bag flies in, trembles and bursts, and its things leap out. They are already paid out.
class GoodyBagItemPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::GoodyBagItem; }
    void Created() override {
        Listen(_collectBtn->Clicked, &GoodyBagItemPopup::Collect);
        for (auto& display : _itemsDisplays) _places.push_back(display->GetObject().Position());
        _bagPlace = _closedBag->GetObject().Position();
    }
    using PopupUi::Open;
    void Open(PopupDataPtr data) override {
        auto bag = std::dynamic_pointer_cast<GoodyBagItemPopupData>(data);
        if (!bag) return _popupManager->CancelOpenAction(Type());
        PopupUi::Open();
        if (!PopupActive()) return;
        _things = bag->Items;
        _readyToCollect = false;
        _closedBag->SetPicture(bag->ClosedBag);
        _openPicture->Show(bag->OpenBag);
        _openBag->SetActive(false);
        _burst->SetActive(false);
        for (auto& display : _itemsDisplays) display->SetActive(false);
        for (auto& text : _texts) text->SetAlpha(0);
        FlyIn(bag->Position);
    }
    DESIGN(PopupUi, _closedBag, _openBag, _openPicture, _burst, _texts, _itemsDisplays, _collectBtn)

private:
    void FlyIn(Vec2 from) {
        static constexpr float FlightSeconds = 0.5f, TremblingSeconds = 1;
        auto& bag = _closedBag->GetObject();
        bag.SetActive(true);
        bag.SetScale(1);
        bag.SetWorldPosition(from);
        _opening = Play(Tween()
                            .Then(MoveTo(&bag, _bagPlace, FlightSeconds).Ease(Ease::InSine))
                            .Wait(0.2f)
                            .Call([] { SfxManager::PlayClip("bag_trembles"); })
                            .Then(ScaleTo(&bag, 0, TremblingSeconds).Ease(Ease::InExpo)) // fast only at the end
                            .With(ShakeRotation(&bag, 12, TremblingSeconds, 20))
                            .Call([this] { Burst(); })
                            .Real());
    }
    void Burst() {
        SfxManager::PlayClip("goody_bag");
        _closedBag->SetActive(false);
        _burst->SetActive(true);
        _openBag->SetActive(true);
        _openBag->SetScale(0);
        Play(ScaleTo(_openBag, 1, 0.2f).Ease(Ease::OutExpo).Real());
        for (auto& text : _texts) Play(FadeTo(text, 1, 0.5f).Real());
        for (size_t i = 0; i < _itemsDisplays.size() && i < _things.size(); ++i) LeapOut(i);
        After(RealSeconds(0.5f), [this] { _readyToCollect = true; });
    }
    void LeapOut(size_t i) {
        auto* item = _items->GetItem(_things[i].ItemId);
        if (!item) return;
        auto& thing = _itemsDisplays[i]->GetObject();
        _itemsDisplays[i]->Setup(*item, "");
        thing.SetActive(true);
        thing.SetPosition(_openBag->Position()); // the bag's opening
        thing.SetScale(0);
        Play(MoveTo(&thing, _places[i], 0.25f).Ease(Ease::OutBack).Delay(0.2f).Real());
        Play(ScaleTo(&thing, 1, 0.25f).Ease(Ease::OutBack).Delay(0.2f).Real());
    }
    void Collect() {
        if (!std::exchange(_readyToCollect, false)) return;
        for (size_t i = 0; i < _itemsDisplays.size() && i < _things.size(); ++i)
            _rewards->CollectReward(_things[i], _itemsDisplays[i]->GetObject().WorldPosition(), "goody_bag",
                                    RewardPart::ViewOnly);
        Close();
        GetObject().SetLocked(true); // while it fades, the other thumb could buy what is behind it
    }

    Ref<Image> _closedBag;
    Ref<AddressableUiImage> _openPicture;
    Ref<Object> _openBag, _burst;
    std::vector<Ref<Object>> _texts;
    std::vector<Ref<ItemPercentageDisplay>> _itemsDisplays;
    Ref<Button> _collectBtn;
    std::vector<Vec2> _places;
    Vec2 _bagPlace;
    std::vector<ItemRewardData> _things;
    bool _readyToCollect = false;
    Running _opening;
    Inject<IItemsDataProvider> _items;
    Inject<IItemsRewardsController> _rewards;
};
COMPONENT(GoodyBagItemPopup)

} // namespace
