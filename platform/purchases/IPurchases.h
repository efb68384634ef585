#pragma once
#include "engine/core/Event.h"
#include "engine/core/Record.h"

// A product as the shop behind the game sells it to this player.
struct ShopProduct {
    std::string Id;
    Decimal Price;
    std::string PriceText; // with the sign of the player's currency
    std::string CurrencyCode;
};

// Something that was paid for.
struct ShopTransaction {
    std::string Id;
    std::string ProductId;
    FIELDS(Id, ProductId)
    bool operator==(const ShopTransaction&) const = default;
};

ENUM(PurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, UserCancelled,
     PaymentDeclined, DuplicateTransaction, Unknown)

struct PurchaseFailure {
    std::string ProductId;
    PurchaseFailureReason Reason{};
    std::string Message;
};

// Takes real money. What was paid for is told until it is confirmed, at each start of the game anew: so it is confirmed
// only when the player has it for good.
class IPurchases {
public:
    virtual ~IPurchases() = default;
    Event<const ShopTransaction&> Bought; // may come at any time, and twice
    Event<const PurchaseFailure&> Failed;
    Event<> Opened;

    // The products by their price in dollars. The prices of this player follow some time later, with Opened.
    virtual void Open(const std::map<std::string, Decimal>& products) = 0;
    virtual const ShopProduct* Find(const std::string& productId) const = 0; // nullptr: not to be had now
    virtual void Buy(const std::string& productId) = 0;                      // ends with Bought or Failed
    virtual void Confirm(const std::string& transactionId) = 0;
};
