#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Store/NoAdsDataProvider.h"
#include "Domains/Store/Views/StoreViews.h"

namespace {

// One offer of time without ads.
class NoAdsOfferUI : public Component {
public:
    Event<> Bought;
    int32_t OfferId() const { return _offerId; }
    void Setup(const RemoveAdsOfferSetting& offer) {
        _ribbonText->SetText(offer.RibbonText);
        _buy->Setup(offer.OfferName);
    }
    void Created() override {
        _ground->SetPicture(FindPicture(_niche));
        _ribbon->SetPicture(FindPicture(_band));
        _buy->SetFlight(false);
        Listen(_buy->Bought, [this](const Purchase& purchase) {
            for (auto& reward : purchase.Rewards)
                _rewards->CollectReward(reward, _buy->GetObject().WorldPosition(), purchase.ProductId,
                                        RewardPart::ViewOnly, "no-ads");
            Bought();
        });
    }
    DESIGN(Component, _offerId, _niche, _band, _ground, _ribbon, _ribbonText, _buy)

private:
    int32_t _offerId = 0;
    std::string _niche, _band;
    Ref<Image> _ground, _ribbon;
    Ref<Label> _ribbonText;
    Ref<InAppStoreButton> _buy;
    Inject<IItemsRewardsController> _rewards;
};
COMPONENT(NoAdsOfferUI)

// All offers of time without ads, each in its own cell.
class NoAdsOffersParentUI : public Component {
public:
    Event<> Bought;
    void Setup() {
        auto& offers = _store->Config().RemoveAdsOffers.OfferSettings;
        for (auto& cell : _noAdsOffersUis) {
            auto offer = std::ranges::find(offers, cell->OfferId(), &RemoveAdsOfferSetting::OfferId);
            cell->SetActive(offer != offers.end());
            if (offer != offers.end()) cell->Setup(*offer);
        }
    }
    void Created() override {
        for (auto& cell : _noAdsOffersUis) Listen(cell->Bought, [this] { Bought(); });
    }
    DESIGN(Component, _noAdsOffersUis)

private:
    std::vector<Ref<NoAdsOfferUI>> _noAdsOffersUis;
    Inject<StoreDataProvider> _store;
};
COMPONENT(NoAdsOffersParentUI)

// The section in the store, for players who still see ads.
class NoAdsStoreController : public Component, public IStoreSection {
public:
    void Created() override {
        Listen(_noAds->OnNoAdsActiveChanged, [this](bool) {
            if (GetObject().ActiveInTree()) Refresh();
        });
        Listen(_offers->Bought, &NoAdsStoreController::LeaveStore);
    }
    void Open() override {
        _leaving.Stop(); // left over from the last visit
        Refresh();
    }
    DESIGN(Component, _offers)

private:
    void Refresh() {
        SetActive(_noAds->IsForSale());
        _offers->Setup();
    }
    void LeaveStore() {
        static constexpr float TimeToEnjoy = 1.5f;
        _leaving = After(RealSeconds(TimeToEnjoy), [this] { _popupManager->ClosePopup(PopupType::Store); });
    }

    Ref<NoAdsOffersParentUI> _offers;
    Running _leaving;
    Inject<NoAdsDataProvider> _noAds;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(NoAdsStoreController)

class NoAdsPopUp : public PopupUi {
public:
    PopupType Type() const override { return PopupType::NoAds; }
    void Created() override { Listen(_offers->Bought, &NoAdsPopUp::Close); }
    using PopupUi::Open;
    void Open() override {
        bool isVain = _noAds->IsNoAdsActive() || !_consent->DidConsent(); // bought or refused in the meantime
        if (isVain) return _popupManager->CancelOpenAction(Type());
        _offers->Setup();
        PopupUi::Open();
    }
    DESIGN(PopupUi, _offers)

private:
    Ref<NoAdsOffersParentUI> _offers;
    Inject<NoAdsDataProvider> _noAds;
    Inject<IConsentManager> _consent;
};
COMPONENT(NoAdsPopUp)

// How much time without ads is left. Hidden if it lasts for ever.
class NoAdsTimerView : public Component, public IStoreSection {
public:
    void Created() override {
        Listen(_noAds->OnNoAdsActiveChanged, [this](bool) { Open(); });
        Open();
    }
    void Open() override { SetActive(SecondsLeft() > 0); }
    void Update(float) override {
        int seconds = int(SecondsLeft());
        if (std::exchange(_shownSeconds, seconds) == seconds) return;
        _timerText->SetText("NO ADS: ACTIVE FOR " + TimeUtils::FormatSecondsToTimeString(float(seconds), true));
    }
    DESIGN(Component, _timerText)

private:
    double SecondsLeft() const {
        auto end = _noAds->GetNoAdsOfferExpiryTimestamp();
        return end > 0 ? std::max(0., TimeUtils::GetSecondsBetweenTimestampAndUtcNow(end)) : 0;
    }
    Ref<Label> _timerText;
    int _shownSeconds = -1;
    Inject<INoAdsState> _noAds;
};
COMPONENT(NoAdsTimerView)

} // namespace
