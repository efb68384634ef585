#include "platform/purchases/LocalShop.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include <random>

static constexpr float OpeningSeconds = 0.4f, PaymentSeconds = 0.8f;

static std::filesystem::path JournalPath() { return DataFolder() / "shop.json"; }

void LocalShop::Load() {
    ReadLastGood(JournalPath(), [this](const std::string& text) {
        if (!FromJson(text, _journal)) throw FormatError("the shop's journal is torn");
    });
}
void LocalShop::Save() const { WriteFile(JournalPath(), ToJson(_journal)); }

void LocalShop::Open(const std::map<std::string, Decimal>& products) {
    Load();
    After(RealSeconds(OpeningSeconds), [this, products] {
        for (auto& [id, dollars] : products) {
            std::string text = dollars.Text();
            _products[id] = {id, dollars, "$" + text.substr(0, text.find('.') + 3), "USD"};
        }
        Opened();
        for (auto& transaction : std::vector(_journal.Unconfirmed)) Bought(transaction); // the game may confirm at once
    });
}

const ShopProduct* LocalShop::Find(const std::string& productId) const {
    auto found = _products.find(productId);
    return found == _products.end() ? nullptr : &found->second;
}

bool LocalShop::IsOnItsWay(const std::string& productId) const {
    return std::ranges::count(_journal.Unconfirmed, productId, &ShopTransaction::ProductId) > 0;
}

void LocalShop::Buy(const std::string& productId) {
    auto* product = Find(productId);
    if (!product) return Refuse(productId, PurchaseFailureReason::ProductUnavailable);
    if (!_asked.empty() || IsOnItsWay(productId))
        return Refuse(productId, PurchaseFailureReason::ExistingPurchasePending);
    _asked = productId;
    Asking(*product);
}

void LocalShop::Reply(Answer answer) {
    auto productId = std::exchange(_asked, {});
    if (productId.empty()) return;
    Answered();
    if (answer == Answer::Cancels) return Refuse(productId, PurchaseFailureReason::UserCancelled);
    if (answer == Answer::IsDeclined) return Refuse(productId, PurchaseFailureReason::PaymentDeclined);
    // No number of another installation: the player's game may have come from there.
    ShopTransaction transaction{Format("local-%d-%08x", int(++_journal.Sold), std::random_device()()), productId};
    _journal.Unconfirmed.push_back(transaction);
    Save(); // from now on the money is gone, whatever happens to the game
    if (answer == Answer::Pays) After(RealSeconds(PaymentSeconds), [this, transaction] { Bought(transaction); });
    else Refuse(productId, PurchaseFailureReason::ExistingPurchasePending);
}

void LocalShop::Refuse(const std::string& productId, PurchaseFailureReason reason) {
    std::string message(EnumTableOf<PurchaseFailureReason>().ByValue(int32_t(reason))->Name);
    After(RealSeconds(0.1f), [=, this] { Failed({productId, reason, message}); });
}

void LocalShop::Confirm(const std::string& transactionId) {
    auto& open = _journal.Unconfirmed;
    auto found = std::ranges::find(open, transactionId, &ShopTransaction::Id);
    if (found == open.end()) return;
    _journal.Confirmed.push_back(*found);
    open.erase(found);
    Save();
}
