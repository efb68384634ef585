#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Currency/CurrencyPopups.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Store/EnergyRefills.h"
#include "Domains/Store/Views/StoreViews.h"

namespace {

// Offers more energy in up to three ways. The first refill is free.
class NoEnergyPopUp : public PopupUi {
public:
    PopupType Type() const override { return PopupType::OutOfEnergy; }
    void Created() override {
        Listen(_freeButton->GetObject().Get<Button>()->Clicked, [this] { Refill(_refills->Offers().FreeRefill); });
        Listen(_premiumButton->GetObject().Get<Button>()->Clicked,
               [this] { Refill(_refills->Offers().PremiumRefill); });
        Listen(_rvButton->Watched, [this] {
            if (PopupActive()) Close();
        });
        Listen(_rvButton->AvailabilityChanged, [this](bool) { LogVideo(); });
        Listen(_iapButton->Bought, [this](const Purchase&) { Close(); });
    }
    using PopupUi::Open;
    void Open(PopupDataPtr data) override {
        if (!std::dynamic_pointer_cast<OutOfEnergyPopupData>(data)) return _popupManager->CancelOpenAction(Type());
        LogGameEvent("out_of_energy");
        auto& offers = _refills->Offers();
        bool isFree = _refills->IsFree();
        Show(_free, _freeReward, isFree ? offers.FreeRefill : std::nullopt);
        Show(_premium, _premiumReward, isFree ? std::nullopt : offers.PremiumRefill);
        bool isForVideo = !isFree && _refills->IsPaidByVideos() && _rvButton->IsAvailable();
        if (_refills->IsPaidByVideos()) LogVideo();
        Show(_rv, _rvReward, isForVideo ? offers.RvRefill : std::nullopt);
        if (isForVideo)
            _rvButton->Promise(
                [refills = _refills, offer = *offers.RvRefill](Vec2 from) { refills->TryRefill(offer, from); });
        if (offers.PremiumRefill) _premiumButton->SetPrice(std::to_string(offers.PremiumRefill->Price), "gem");
        ShowForMoney(isFree ? nullptr : _refills->ForMoney());
        PopupUi::Open();
    }
    DESIGN(PopupUi, _free, _rv, _premium, _iap, _freeReward, _rvReward, _premiumReward, _iapReward, _gemRewardText,
           _freeButton, _rvButton, _premiumButton, _iapButton)

private:
    void LogVideo() { _rvButton->LogAvailability("free-energy-rv-button"); }
    static void Show(Ref<Object> order, Ref<Label> reward, const std::optional<EnergyRefillOfferSetting>& offer) {
        order->SetActive(bool(offer));
        if (offer) reward->SetText(std::to_string(offer->EnergyReward));
    }
    void ShowForMoney(const InAppsOfferSetting* offer) {
        _iap->SetActive(offer);
        if (!offer) return;
        LogInfo("IAP offer set to " + std::to_string(offer->OfferId) + ": " + offer->OfferName, "NoEnergyPopUp");
        _iapReward->SetText(std::to_string(offer->Energy));
        _gemRewardText->SetText(std::to_string(offer->Gems));
        _iapButton->Setup(offer->OfferName);
    }
    void Refill(const std::optional<EnergyRefillOfferSetting>& offer) {
        if (!offer || !PopupActive()) return;
        if (_refills->TryRefill(*offer, _premium->WorldPosition())) return Close();
        ShowNotEnough(CurrencyType::Gems, _premiumButton->GetObject().WorldPosition());
    }

    Ref<Object> _free, _rv, _premium, _iap; // one card for each way
    Ref<Label> _freeReward, _rvReward, _premiumReward, _iapReward, _gemRewardText;
    Ref<PriceButton> _freeButton, _premiumButton;
    Ref<RewardedAdButton> _rvButton;
    Ref<InAppStoreButton> _iapButton;
    Inject<EnergyRefills> _refills;
};
COMPONENT(NoEnergyPopUp)

} // namespace
