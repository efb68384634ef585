#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Store/INoAdsState.h"
#include "Domains/Store/StoreDataProvider.h"
#include "Domains/Store/Views/StoreViews.h"

namespace {

// One offer to be left alone by ads.
class NoAdsOfferUI : public Component {
public:
    Event<> Bought;
    int32_t OfferId() const { return _offerId; }
    void Setup(const RemoveAdsOfferSetting& offer) {
        _ribbonText->SetText(offer.RibbonText);
        _buy->Setup(offer.OfferName);
    }
    void Created() override {
        _buy->SetFlight(false);
        Listen(_buy->Bought, [this](const Purchase& purchase) {
            for (auto& reward : purchase.Rewards)
                _rewards->CollectReward(reward, _buy->GetObject().WorldPosition(), purchase.ProductId,
                                        RewardPart::ViewOnly, "no-ads");
            Bought();
        });
    }
    DESIGN(Component, _offerId, _ribbonText, _buy)

private:
    int32_t _offerId = 0;
    Ref<Label> _ribbonText;
    Ref<InAppStoreButton> _buy;
    Inject<IItemsRewardsController> _rewards;
};
COMPONENT(NoAdsOfferUI)

// In the store, for whoever still sees ads.
class NoAdsStoreController : public Component, public IStoreSection {
public:
    void Created() override {
        Listen(_noAds->OnNoAdsActiveChanged, [this](bool isActive) { SetActive(!isActive); });
        for (auto& cell : _noAdsOffersUis) Listen(cell->Bought, &NoAdsStoreController::LeaveStore);
    }
    void Open() override {
        SetActive(!_noAds->IsNoAdsActive());
        for (auto& cell : _noAdsOffersUis) {
            auto& offers = _store->Config().RemoveAdsOffers.OfferSettings;
            auto offer = std::ranges::find(offers, cell->OfferId(), &RemoveAdsOfferSetting::OfferId);
            cell->SetActive(offer != offers.end());
            if (offer != offers.end()) cell->Setup(*offer);
        }
    }
    DESIGN(Component, _noAdsOffersUis)

private:
    void LeaveStore() {
        static constexpr float TimeToEnjoy = 1.5f;
        After(RealSeconds(TimeToEnjoy), [this] { _popupManager->ClosePopup(PopupType::Store); });
    }

    std::vector<Ref<NoAdsOfferUI>> _noAdsOffersUis;
    Inject<INoAdsState> _noAds;
    Inject<StoreDataProvider> _store;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(NoAdsStoreController)

} // namespace
