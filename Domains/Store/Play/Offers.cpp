// Offers in scripts, and what the machine does with them.
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Store/StoreEvent.h"
#include "Domains/Store/Offers/OfferService.h"
#include "tools/play/Machine.h"
#include "tools/play/Seen.h"
#include <iostream>

namespace {

PlayCommand offer("offer", "NAME: opens it, as its reminder does", [](PlayCall& call) -> PlayStep {
    auto name = call.Word();
    for (auto* offers : Services::All<BaseOfferService>())
        for (auto& config : offers->Data().Configs())
            if (config.OfferName == name) return offers->OpenFromIcon(config.OfferId), PlayStep();
    throw PlayFault("there is no offer " + name);
});

// Somebody who buys every so many offers, and tells which ones came.
class Customer : public Owner {
public:
    Customer() {
        StoreObserver::AddListener<StoreEvent::OfferTriggered>(this, &Customer::OnOffer);
        StoreObserver::AddListener<StoreEvent::OfferPurchased>(
            this, [](const OfferPurchaseEventData&) { std::cout << "         bought" << std::endl; });
    }
    int32_t BuysEvery = 0; // 0: he never does
    int64_t Began = Clocks::UtcNow();

    bool Decides(MachineHand& hand, PopupType popup) const {
        if (BuysEvery < 1 || _seen % BuysEvery != 0) return hand.TapOn("panel/close");
        if (popup == PopupType::PickAPack)
            for (std::string thing : {"things/thing1", "things/thing2", "things/thing3"})
                if (!FindSeen(thing + "/picked")) return hand.TapOn(thing);
        return hand.TapOn("panel/buy");
    }

    // Every fifth day he turns his gems into energy until he finds that he has too few.
    bool WantsEnergy() {
        if (Day() % 5 != 0 || Day() == _lastAsked) return false;
        if (Inject<ICurrencyDataProvider>()->GetCurrencyAmount(CurrencyType::Gems) < Refill) _lastAsked = Day();
        return _isAsking = true;
    }
    bool Refills(MachineHand& hand) {
        bool asks = std::exchange(_isAsking, false);
        return (asks && (hand.TapOn("free/buy") || hand.TapOn("premium/buy"))) || hand.TapOn("outOfEnergy/panel/close");
    }

private:
    static constexpr uint32_t Refill = 15; // gems
    int Day() const { return int((Clocks::UtcNow() - Began) / (1000 * TimeUtils::SecondsInADay)) + 1; }
    void OnOffer(const OfferTriggerEventData& event) {
        auto* config = BaseOfferService::Of(event.OfferType).Data().GetOfferConfig(event.Option.OfferId);
        int32_t episode = Inject<ICurrentEpisode>()->CurrentEpisodeId();
        if (config->TriggerType == OfferTriggerType::EpisodeStart && std::exchange(_episode, episode) == episode)
            throw PlayFault("one start of an episode brings two offers");
        ++_seen;
        std::cout << Format("day %2d, episode %2d: ", Day(), int(episode)) << config->OfferName << "_"
                  << event.Option.OptionId << ", because of "
                  << EnumTableOf<OfferTriggerType>().ByValue(int32_t(config->TriggerType))->Name << std::endl;
    }
    int32_t _seen = 0, _episode = 0;
    int _lastAsked = 0; // the day
    bool _isAsking = false;
};

std::shared_ptr<Customer> customer;

PlayCommand days("days", "N [M]: plays for N days with a plan, buys every Mth offer and tells which ones came and why",
                 [](PlayCall& call) -> PlayStep {
                     float seconds = call.Number() * TimeUtils::SecondsInADay;
                     customer = std::make_shared<Customer>();
                     customer->BuysEvery = int32_t(call.Number(0));
                     int64_t end = customer->Began + int64_t(seconds) * 1000;
                     auto isOver = [end] { return Clocks::UtcNow() >= end; };
                     return [machine = std::make_shared<Machine>(call, 0.1f, isOver)](float since) {
                         return (*machine)(since);
                     };
                 });

MachineSkill decides(MachineTurn::Popup, [](MachineHand& hand) {
    if (hand.TapOn("sheet/pay")) return true;
    auto top = Inject<IPopupManager>()->CurrentPresentedPopup();
    if (customer && top == PopupType::OutOfEnergy) return customer->Refills(hand);
    if (top != PopupType::PersonalOffer && top != PopupType::PickAPack) return false;
    return customer ? customer->Decides(hand, *top) : hand.TapOn("panel/close");
});

MachineSkill refills(MachineTurn::Room, [](MachineHand& hand) {
    return customer && !Inject<IPopupManager>()->IsPresentingAnyPopup() && customer->WantsEnergy() &&
           hand.TapOn("header/bars/energy");
});

// Nobody has an order any more.
MachineSkill waits(MachineTurn::Despair, [](MachineHand& hand) {
    bool isOver = customer && FindSeen("noMoreContent");
    if (isOver) hand.PutAway(TimeUtils::SecondsInADay / 2);
    return isOver;
});

} // namespace
