// Offers in scripts, and how the machine handles them.
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Store/StoreEvent.h"
#include "Domains/Player/Play/RegularPlayer.h"
#include "Domains/Store/Offers/OfferService.h"
#include "tools/play/Seen.h"
#include <iostream>

namespace {

PlayCommand offer("offer", "NAME: opens that offer, as its reminder does", [](PlayCall& call) -> PlayStep {
    auto name = call.Word();
    for (auto* offers : Services::All<BaseOfferService>())
        for (auto& config : offers->Data().Configs())
            if (config.OfferName == name) return offers->OpenFromIcon(config.OfferId), PlayStep();
    throw PlayFault("there is no offer " + name);
});

// How a regular player handles offers. Prints the offers that appear.
class Customer : public Owner {
public:
    Customer() {
        StoreObserver::AddListener<StoreEvent::OfferTriggered>(this, &Customer::OnOffer);
        StoreObserver::AddListener<StoreEvent::OfferPurchased>(this, [this](const OfferPurchaseEventData&) {
            ++_bought;
            std::cout << "         bought" << std::endl;
        });
    }

    bool Decides(MachineHand& hand, PopupType popup) const {
        auto buying = Player().Buying;
        if (buying == Buying::Never || (buying == Buying::Once && _bought > 0)) return hand.TapOn("panel/close");
        if (popup == PopupType::PickAPack)
            for (std::string thing : {"things/thing1", "things/thing2", "things/thing3"})
                if (!FindSeen(thing + "/picked")) return hand.TapOn(thing);
        return hand.TapOn("panel/buy");
    }

    // Without energy, regular players watch videos for more. Then they pay with gems, until they have too few.
    bool WantsEnergy() {
        Inject<ICurrencyDataProvider> purse;
        if (purse->GetCurrencyAmount(CurrencyType::Energy) > 0 || Player().Day() == _lastAsked) return false;
        if (purse->GetCurrencyAmount(CurrencyType::Gems) < Refill) _lastAsked = Player().Day();
        return _isAsking = true;
    }
    bool Refills(MachineHand& hand) {
        if (std::exchange(_isAsking, false))
            for (auto* way : {"free/buy", "rv/watch", "premium/buy"})
                if (hand.TapOn(way)) return true;
        return hand.TapOn("outOfEnergy/panel/close");
    }

private:
    static constexpr uint32_t Refill = 15; // gems
    static const RegularPlayer& Player() { return *RegularPlayer::Playing(); }
    void OnOffer(const OfferTriggerEventData& event) {
        auto* config = BaseOfferService::Of(event.OfferType).Data().GetOfferConfig(event.Option.OfferId);
        int32_t episode = Inject<ICurrentEpisode>()->CurrentEpisodeId();
        if (config->TriggerType == OfferTriggerType::EpisodeStart) CheckPause(episode);
        std::cout << Format("day %2d, episode %2d: ", Player().Day(), int(episode)) << config->OfferName << "_"
                  << event.Option.OptionId << ", because of "
                  << EnumTableOf<OfferTriggerType>().ByValue(int32_t(config->TriggerType))->Name << std::endl;
    }
    // An offer may wait for a pause until the next offer is due. Then both open in the same episode, but not at once.
    void CheckPause(int32_t episode) {
        double now = Clocks::SinceBoot();
        bool isSoon = now - std::exchange(_lastOffer, now) < TimeUtils::SecondsInMinute;
        if (std::exchange(_episode, episode) == episode && isSoon)
            throw PlayFault(Format("two offers opened at the start of episode %d", int(episode)));
    }

    int32_t _bought = 0;
    int32_t _episode = 0;  // the last episode that began with an offer
    double _lastOffer = 0; // the second at which it opened
    int _lastAsked = 0;    // the day
    bool _isAsking = false;
};

Customer* RegularCustomer() { // null: no regular player is playing
    if (!RegularPlayer::Playing()) return nullptr;
    static Customer customer;
    return &customer;
}

MachineSkill decides(MachineTurn::Popup, [](MachineHand& hand) {
    if (hand.TapOn("sheet/pay")) return true;
    auto* customer = RegularCustomer();
    auto top = Inject<IPopupManager>()->CurrentPresentedPopup();
    if (customer && top == PopupType::OutOfEnergy) return customer->Refills(hand);
    if (top != PopupType::PersonalOffer && top != PopupType::PickAPack) return false;
    return customer ? customer->Decides(hand, *top) : hand.TapOn("panel/close");
});

MachineSkill refills(MachineTurn::Room, [](MachineHand& hand) {
    auto* customer = RegularCustomer();
    return customer && !Inject<IPopupManager>()->IsPresentingAnyPopup() && customer->WantsEnergy() &&
           hand.TapOn("header/bars/energy");
});

} // namespace
