/*
 * Connects the purchase service and the local shop to what players see. Start only subscribes: the
 * loading popup stays from Started to Ended, Granted plays a sound, Failed leads to ShowFailure,
 * and Asking opens a PaymentWindow. The window sends the player's choice back through
 * LocalShop::Reply and closes when the shop raises Answered.
 */
#include "Domains/Store/Views/PaymentViews.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Store/StoreDataProvider.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// Stands in for the window of a real shop.
class PaymentWindow : public Component {
public:
    void Show(const ShopProduct& product) {
        auto* known = _store->GetPurchasableProduct(product.Id);
        // A product that the store doesn't know is shown by its id, so the window has a title in
        // either case.
        _title->SetText(known ? known->ProductTitle : product.Id);
        _price->SetText(product.PriceText);
    }
    void Created() override {
        Listen(_pay->Clicked, [this] { _shop->Reply(LocalShop::Answer::Pays); });
        Listen(_cancel->Clicked, [this] { _shop->Reply(LocalShop::Answer::Cancels); });
        // The buttons only reply, and the window closes here, so it also goes away when the answer
        // came from somewhere else.
        Listen(_shop->Answered, [this] { Destroy(this); });
    }
    void Destroyed() override { _shop->Reply(LocalShop::Answer::Cancels); } // the scene ended before an answer
    DESIGN(Component, _title, _price, _pay, _cancel)

private:
    Ref<Label> _title, _price;
    Ref<Button> _pay, _cancel;
    Inject<LocalShop> _shop;
    Inject<StoreDataProvider> _store;
};
COMPONENT(PaymentWindow)

} // namespace

void PaymentViews::Start() {
    Listen(_purchases->Started, [this](const std::string&) { _popupManager->PresentAbove(PopupType::Loading); });
    Listen(_purchases->Ended, [this](const std::string&) { _popupManager->ClosePopup(PopupType::Loading); });
    Listen(_purchases->Granted, [](const Purchase&) { SfxManager::PlayClip("purchase"); });
    Listen(_purchases->Failed, &PaymentViews::ShowFailure);
    Listen(_shop->Asking,
           [](const ShopProduct& product) { Instantiate<PaymentWindow>("shop/payment")->Show(product); });
}

void PaymentViews::ShowFailure(const std::string& reason) {
    // Compared with the raw reason, before its spelling is changed for display. A pending payment
    // isn't a failure, so it gets its own message and title and no request to try again.
    bool isOnItsWay = reason == "ExistingPurchasePending";
    auto detail = StringUtils::ToUpper(StringUtils::BreakCamelCase(reason));
    // An empty detail selects the message without a colon, so players don't see a colon with
    // nothing after it.
    auto message = isOnItsWay       ? "Your payment is on its way.\nWhat you bought will be here soon."
                   : detail.empty() ? "YOUR PURCHASE FAILED,\nPLEASE TRY AGAIN."
                                    : "YOUR PURCHASE FAILED:\n<size=75%><color=#1A0532>" + detail +
                                          "</color></size>\n\nPLEASE TRY AGAIN.";
    _popupManager->PresentAbove(PopupType::GeneralError,
                                std::make_shared<GenericPopupData>(message, isOnItsWay ? "Almost yours" : "OOPS!"));
}
