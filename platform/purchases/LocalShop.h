#pragma once
#include "platform/purchases/IPurchases.h"

ENUM(PaymentAnswer, Pays, PaysLater /* the goods arrive at the next start */, Cancels, IsDeclined)

// A shop that behaves like a real one but takes no money. It needs a moment to open, asks the player, and keeps paid
// but unconfirmed purchases in shop.json.
class LocalShop : public Service, public IPurchases {
public:
    void Open(const std::map<std::string, Decimal>& products) override;
    const ShopProduct* Find(const std::string& productId) const override;
    bool IsOnItsWay(const std::string& productId) const override;
    void Buy(const std::string& productId) override;
    void Confirm(const std::string& transactionId) override;

    // A view shows the shop's window and calls Reply with the player's answer.
    Event<const ShopProduct&> Asking;
    using Answer = PaymentAnswer;
    void Reply(Answer answer);
    Event<> Answered; // fires when the window closes
    bool IsAsking() const { return !_asked.empty(); }

    struct Journal {
        int32_t Sold = 0;
        std::vector<ShopTransaction> Unconfirmed, Confirmed;
        FIELDS(Sold, Unconfirmed, Confirmed)
    };
    const Journal& Books() const { return _journal; }

private:
    void Load();
    void Save() const;
    void Refuse(const std::string& productId, PurchaseFailureReason reason);

    std::map<std::string, ShopProduct> _products;
    std::string _asked; // the product in the window, or empty
    Journal _journal;
};
