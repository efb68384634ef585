#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Scene/ScreenType.h"
#include "Domains/Data/Store/IStoreViewState.h"
#include "Domains/Data/Store/StoreDiscountOfferPopupData.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Data/Widgets/TimerText.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Store/StoreCoupon.h"
#include "Domains/Store/Views/StoreViews.h"
#include "engine/scene/Widgets/Bar.h"

namespace {

std::string Caption(const RvDiscountOfferSetting& offer) {
    return "WATCH " + std::to_string(offer.RvCap) + " ADS\nTO GET A DISCOUNT";
}

// How much the coupon takes off, and for how long.
class DiscountBadgeView : public Component {
public:
    void Setup(const RvDiscountOfferSetting& offer) {
        _discountText->SetText(std::to_string(offer.DiscountPercentage()) + "%\nOFF!");
        _durationText->SetText("FOR " + offer.DurationString());
    }
    DESIGN(Component, _discountText, _durationText)

private:
    Ref<Label> _discountText, _durationText;
};
COMPONENT(DiscountBadgeView)

// The coupon in the store: first its progress with videos, then its remaining time.
class RvStoreDiscountOfferController : public Component, public IStoreSection {
public:
    void Created() override {
        Listen(_coupon->Changed, [this] {
            if (GetObject().ActiveInTree()) Open();
        });
        _rvButton->Promise([coupon = _coupon](Vec2) { coupon->CountVideo(); });
        Listen(_rvButton->Watched, [] { ReportToStore(StoreEngagementType::RewardedVideo); });
        Listen(_rvButton->AvailabilityChanged, [this](bool) { LogVideo(); });
    }
    void Open() override {
        auto* offer = _coupon->Offer();
        SetActive(offer);
        if (!offer) return;
        bool isRunning = _coupon->IsRunning();
        int32_t watched = _coupon->VideosWatched(), left = offer->RvCap - watched;
        _discountBadgeView->Setup(*offer);
        _activeParent->SetActive(isRunning);
        _inActiveParent->SetActive(!isRunning);
        _remainingTimeText->Follow(_coupon->TimeLeft());
        _captionText->SetText(Caption(*offer));
        _progressLabel->SetText(std::to_string(watched) + "/" + std::to_string(offer->RvCap));
        _progressBar->SetFill(offer->RvCap > 0 ? float(watched) / float(offer->RvCap) : 1);
        _rvButton->GetObject().Get<PriceButton>()->SetPrice(left > 0 ? std::to_string(left) + " MORE" : "CLAIM",
                                                            "video");
        if (!isRunning) LogVideo();
    }
    DESIGN(Component, _discountBadgeView, _activeParent, _inActiveParent, _remainingTimeText, _captionText,
           _progressLabel, _progressBar, _rvButton)

private:
    void LogVideo() { _rvButton->LogAvailability("store-sale-discount-rv-button", "RvStoreDiscountOfferController"); }

    Ref<DiscountBadgeView> _discountBadgeView;
    Ref<Object> _activeParent, _inActiveParent;
    Ref<TimerText> _remainingTimeText;
    Ref<Label> _captionText, _progressLabel;
    Ref<Bar> _progressBar;
    Ref<RewardedAdButton> _rvButton;
    Inject<StoreCoupon> _coupon;
};
COMPONENT(RvStoreDiscountOfferController)

// Announces the coupon on the board and leads to it in the store.
class StoreSpecialOfferPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::StoreDiscountOffer; }
    void Created() override { Listen(_okBtn->Clicked, &StoreSpecialOfferPopup::GoToStore); }
    using PopupUi::Open;
    void Open(PopupDataPtr data) override {
        auto coupon = std::dynamic_pointer_cast<StoreDiscountOfferPopupData>(data);
        if (!coupon || !_coupon->CanBeAnnounced()) return _popupManager->CancelOpenAction(Type());
        _discountBadgeView->Setup(coupon->OfferSetting);
        _captionText->SetText(Caption(coupon->OfferSetting));
        _store->MarkSpecialOfferSeen();
        PopupUi::Open();
    }
    DESIGN(PopupUi, _discountBadgeView, _captionText, _okBtn)

private:
    void GoToStore() {
        Close();
        _storeViewState->TryPresentStoreWithData(std::make_shared<StorePopupData>(
            StoreOpeningType::SpecialOffer, EnumUtils<ScreenType>::GetDisplayName(ScreenType::Board),
            StoreSectionOpenData{StoreSectionType::LimitedStoreDiscount, true}));
    }

    Ref<DiscountBadgeView> _discountBadgeView;
    Ref<Label> _captionText;
    Ref<Button> _okBtn;
    Inject<StoreCoupon> _coupon;
    Inject<StoreDataProvider> _store;
    Inject<IStoreViewState> _storeViewState;
};
COMPONENT(StoreSpecialOfferPopup)

} // namespace
