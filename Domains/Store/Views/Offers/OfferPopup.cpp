#include "Domains/Store/Views/Offers/OfferPopup.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Widgets/LeanAnimations.h"

void BaseOfferPopup::Created() {
    Listen(_closeButton->Clicked, [this] { Close(); });
    Listen(_timer->Ended, &BaseOfferPopup::OnTimeEnded);
    Listen(_buy->Bought, &BaseOfferPopup::OnBought);
    _buy->SetFlight(false);
}

void BaseOfferPopup::Open(PopupDataPtr data) {
    _preparing.Cancel();
    _leaving.Stop(); // left over from the last offer
    _preparing = Prepare(OfferPopupData::From(data));
}

Task<> BaseOfferPopup::Prepare(std::shared_ptr<OfferPopupData> data) {
    if (!data) co_return _popupManager->CancelOpenAction(Type()); // happens if the last offer's time ran out
    _data = data;
    _isBought = false;
    bool isReady = co_await _pictures->Show(Kind(), data->Id) && Setup();
    if (!isReady) co_return _popupManager->CancelOpenAction(Type());
    PopupUi::Open();
    if (!PopupActive()) co_return;
    for (auto& arrival : GetObject().All<LeanAnimations>()) arrival->Scale();
    Offers().OnShown(*_data);
}

bool BaseOfferPopup::Setup() {
    auto& data = Offers().Data();
    auto* offer = data.GetOfferConfig(_data->Id);
    auto* record = data.Renew(_data->Id);
    auto* option = record ? data.GetOfferOptionSetting({record->OfferId, record->OptionId}) : nullptr;
    if (!option) return false;
    auto rewards = data.GetRewardsListFrom(*option, _data->Missing);
    if (rewards.size() < data.NeededThings()) {
        LogError("SetupRewards: too few things in " + option->Product.ProductId, "OfferPopup");
        return false;
    }
    _productId = option->Product.ProductId;
    _timer->Follow(offer->ShowsTime ? record->EndTimestamp : 0);
    DestroyChildren(_things);
    _cells.clear();
    ShowDetails(*offer, *option);
    ShowRewards(rewards);
    return true;
}

// The next size replaces the offer, unless the player is paying for it.
void BaseOfferPopup::OnTimeEnded() {
    if (!PopupActive() || _isBought || _purchases->IsBusy()) return;
    if (Setup()) Offers().OnShown(*_data);
    else Close();
}

void BaseOfferPopup::OnBought(const Purchase& purchase) {
    static constexpr float TimeToEnjoy = 0.5f;
    _isBought = true;
    _buy->GetObject().SetLocked(true);
    for (auto& reward : purchase.Rewards) {
        auto cell = std::ranges::find(_cells, reward, &Cell::Reward);
        auto& from = cell == _cells.end() || !cell->Place ? _buy->GetObject() : *cell->Place;
        _rewards->CollectReward(reward, from.WorldPosition(), purchase.ProductId, RewardPart::ViewOnly, "no-ads");
    }
    _leaving = After(RealSeconds(TimeToEnjoy), [this] { Close(); });
}

void BaseOfferPopup::ShowInfo(const ItemConfig& item) {
    if (item.ItemCollectionType != ItemCollectionType::GoodyBags) return ShowItemInfo(*_popupManager, item.ID);
    if (auto* bag = dynamic_cast<const SpawningItemConfig*>(&item)) ShowGoodyBagInfo(*_popupManager, *_bags, *bag);
}
