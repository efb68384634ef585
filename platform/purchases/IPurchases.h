#pragma once
#include "engine/core/Event.h"
#include "engine/core/Record.h"

// A product with the price that the shop asks from this player.
struct ShopProduct {
    std::string Id;
    Decimal Price;
    std::string PriceText; // with the symbol of the player's currency
    std::string CurrencyCode;
};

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

// Takes real money. Bought fires at each start of the game until the purchase is confirmed, so confirm it only when the
// player has the goods and they are saved.
class IPurchases {
public:
    virtual ~IPurchases() = default;
    Event<const ShopTransaction&> Bought; // may fire at any time, and more than once
    Event<const PurchaseFailure&> Failed;
    Event<> Opened;

    // Takes the products with their prices in dollars. Opened fires later, when the player's own prices are known.
    virtual void Open(const std::map<std::string, Decimal>& products) = 0;
    virtual const ShopProduct* Find(const std::string& productId) const = 0; // nullptr if it isn't for sale now
    // Returns whether the product is paid for and not confirmed yet.
    virtual bool IsOnItsWay(const std::string& productId) const = 0;
    virtual void Buy(const std::string& productId) = 0; // ends with Bought or Failed
    virtual void Confirm(const std::string& transactionId) = 0;
};
