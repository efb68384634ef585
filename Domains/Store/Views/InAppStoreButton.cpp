#include "Domains/Store/StoreDataProvider.h"
#include "Domains/Store/Views/StoreViews.h"

void ReportToStore(StoreEngagementType engagement) {
    for (auto* store : Services::All<IStoreEngagement>()) store->HandleEngagement(engagement);
}

void InAppStoreButton::Created() {
    _price = GetObject().Get<PriceButton>();
    _button = GetObject().Get<PictureButton>();
    Listen(_button->Clicked, [this] { _isPaying = _purchases->Buy(_productId, _shown); });
    Listen(_purchases->PricesChanged, &InAppStoreButton::Show);
    Listen(_purchases->Granted, &InAppStoreButton::OnGranted);
    Show();
}

void InAppStoreButton::Setup(const std::string& productId, std::vector<ItemRewardData> shown) {
    _productId = productId;
    _shown = std::move(shown);
    Show();
}

void InAppStoreButton::SetReady(bool isReady) {
    _isReady = isReady;
    Show();
}

void InAppStoreButton::Show() {
    bool isSold = _purchases->IsAvailable(_productId);
    _price->SetPrice(isSold ? _purchases->PriceText(_productId) : "...");
    _button->SetInteractable(isSold && _isReady);
    auto* coupon = isSold ? Inject<StoreDataProvider>()->ActiveRvDiscountOffer() : nullptr;
    if (_discount) _discount->SetActive(coupon && GetObject().Active());
    if (_discount && coupon) _discount->Get<Label>()->SetText("-" + std::to_string(coupon->DiscountPercentage()) + "%");
}

void InAppStoreButton::OnGranted(const Purchase& purchase) {
    bool wasPaying = std::exchange(_isPaying, false); // the purchase may already have hidden the button
    if (purchase.ProductId != _productId || !(wasPaying || GetObject().ActiveInTree())) return;
    if (_flies)
        for (auto& reward : purchase.Rewards)
            _rewards->CollectReward(reward, GetObject().WorldPosition(), purchase.ProductId, RewardPart::ViewOnly);
    Bought(purchase);
}
COMPONENT(InAppStoreButton)
