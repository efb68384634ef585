#pragma once
#include "Domains/Data/Items/ItemAmounts.h"
#include "Domains/Data/Store/StorePurchaseHistory.h"

// A paid product, from the payment until the player has it.
struct Purchase {
    std::string ProductId; // as in the sheets, even if a coupon made the product cheaper
    bool IsDiscounted = false;
    StorePurchasedProduct Product;
    std::vector<ItemRewardData> Rewards;
};

// All payments with real money go through here. What a product contains is saved before its payment begins, and exactly
// this is granted, however late the payment arrives. Views only listen to the events.
class IPurchaseService {
public:
    virtual ~IPurchaseService() = default;

    // False if the product can't be bought now. Sellers pass the rewards that they show. Without rewards, the product
    // contains what the sheets say now.
    virtual bool Buy(const std::string& productId, std::vector<ItemRewardData> rewards = {}) = 0;
    virtual bool IsBusy() const = 0;
    virtual bool IsAvailable(const std::string& productId) const = 0;
    virtual std::string PriceText(const std::string& productId) const = 0; // with the running coupon; empty: unknown

    Event<const std::string&> Started; // carries the product's id, as Ended does
    Event<const Purchase&> Paid;       // for statistics: the coupon is still running
    Event<const Purchase&> Granting;   // features update their records now, so that one save holds everything
    Event<const Purchase&> Granted;    // the player has the rewards: time to show them
    Event<const std::string&> Failed;  // the shop's reason; not fired if the player cancelled
    Event<const std::string&> Ended;   // granted or not: another purchase can start
    Event<> PricesChanged;
};

// Features that sell something know what their products contain.
class IPurchaseContents {
public:
    virtual ~IPurchaseContents() = default;
    // What the product contains today. Returns nothing if another feature sells it.
    virtual std::optional<std::vector<ItemRewardData>> GetRewardsOf(const std::string& productId) = 0;
};
