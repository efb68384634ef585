#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/LeanAnimations.h"
#include "Domains/Store/Offers/OfferService.h"
#include "Domains/Store/Views/Offers/OfferPictures.h"
#include "engine/scene/Button.h"

namespace {

// A small icon for an offer that the player has seen and can still buy. A tap opens it again.
class OfferReminderUi : public Component {
public:
    Event<> Expired;
    OfferType Kind{};
    OfferOption Option;

    void Created() override {
        _content->SetActive(false);
        Listen(_button->Clicked, [this] { Offers().OpenFromIcon(Option.OfferId); });
        Listen(_timer->Ended, [this] { Expired(); });
    }
    Task<> Setup(OfferType kind, OfferOption option) {
        Kind = kind;
        Option = option;
        co_await _pictures->Show(kind, option.OfferId); // missing pictures stay hidden
        auto& data = Offers().Data();
        auto* offer = data.GetOfferConfig(option.OfferId);
        auto* record = data.Renew(option.OfferId);
        if (!offer || !record || record->OptionId != option.OptionId) co_return Expired();
        _timer->Follow(offer->ShowsTime ? record->EndTimestamp : 0);
        _content->SetActive(true);
        UiEventsObserver::AddListener<UIEvents::UiBump>(this, &OfferReminderUi::Bump);
        for (auto name : Offers().GetPopupAssetNames()) // so that the popup opens at once
            _popupPictures.push_back(
                co_await _images->GetOrFetchImageAsync(Offers().GetOfferAssetPath(option.OfferId, name)));
    }
    DESIGN(Component, _pictures, _content, _button, _timer, _leanScale)

private:
    BaseOfferService& Offers() const { return BaseOfferService::Of(Kind); }
    void Bump() {
        if (_leanScale) _leanScale->Scale();
    }

    Ref<OfferPictures> _pictures;
    Ref<Object> _content;
    Ref<Button> _button;
    Ref<OfferCountdown> _timer;
    Ref<LeanAnimations> _leanScale; // may be missing
    std::vector<CachedImage> _popupPictures;
    Inject<IImageCacheService> _images;
};
COMPONENT(OfferReminderUi)

// The reminder icons in a row: personal offers first, each kind in the order of the offers' ids.
class OffersUiController : public Component {
public:
    void Created() override {
        StoreObserver::AddListener<StoreEvent::OfferPurchased>(this, [this](const OfferPurchaseEventData&) { Draw(); });
        StoreObserver::AddListener<StoreEvent::OfferTriggered>(this, [this](const OfferTriggerEventData&) { Draw(); });
        Draw();
    }
    DESIGN(Component, _template)

protected:
    virtual void Show(bool isAny) { SetActive(isAny); }
    std::vector<Ref<OfferReminderUi>> _reminderUis;

private:
    void Draw() {
        std::vector<Ref<OfferReminderUi>> shown;
        for (auto* offers : Services::All<BaseOfferService>()) {
            auto options = offers->Data().GetActiveTriggeredOffers();
            std::ranges::sort(options);
            for (auto& option : options) shown.push_back(IconOf(offers->Data().Type(), option));
        }
        for (auto& icon : _reminderUis)
            if (!std::ranges::count(shown, icon)) Destroy(icon);
        _reminderUis = shown;
        for (size_t i = 0; i < shown.size(); ++i) shown[i]->GetObject().SetSiblingIndex(int(i));
        Show(!shown.empty());
    }
    Ref<OfferReminderUi> IconOf(OfferType kind, OfferOption option) {
        for (auto& icon : _reminderUis)
            if (icon && icon->Kind == kind && icon->Option == option) return icon;
        auto icon = Instantiate<OfferReminderUi>(_template, Ref<Object>(&GetObject()));
        Listen(icon->Expired, [this] { After(RealSeconds(0), [this] { Draw(); }); });
        icon->Setup(kind, option).Forget();
        return icon;
    }

    std::string _template;
};
COMPONENT(OffersUiController)

// On the board, the icons take turns on one tile beside the clients.
class OffersTile : public OffersUiController {
public:
    void Created() override {
        After(GameSeconds(0.1f), [this] { OffersUiController::Created(); }); // tiles hidden at once never start
    }
    DESIGN(OffersUiController, _turnSeconds)

private:
    void Show(bool isAny) override {
        UiEventsObserver::FireEvent<UIEvents::UiPopOutElementToggle>(PopUpElementType::Offers, isAny);
        _next.Stop();
        TakeTurns();
    }
    void TakeTurns() {
        for (size_t i = 0; i < _reminderUis.size(); ++i) _reminderUis[i]->SetActive(i == _turn % _reminderUis.size());
        if (_reminderUis.size() < 2) return;
        ++_turn;
        _next = After(GameSeconds(_turnSeconds), [this] { TakeTurns(); });
    }

    float _turnSeconds = 5;
    size_t _turn = 0;
    Running _next;
};
COMPONENT(OffersTile)

} // namespace
