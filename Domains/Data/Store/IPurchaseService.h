#pragma once
#include "Domains/Data/Items/ItemAmounts.h"
#include "Domains/Data/Store/StorePurchaseHistory.h"

// Something paid for, on its way to the player.
struct Purchase {
    std::string ProductId; // as in the sheets, also when a coupon made it cheaper
    bool IsDiscounted = false;
    StorePurchasedProduct Product;
    std::vector<ItemRewardData> Rewards; // what he gets
};

// The one road for real money. Whoever sells something passes what it shows; exactly that is granted, even when the
// game ends meanwhile. Views only listen.
class IPurchaseService {
public:
    virtual ~IPurchaseService() = default;

    // False: it can't be bought now. No rewards: those that the sheets name.
    virtual bool Buy(const std::string& productId, std::vector<ItemRewardData> rewards = {}) = 0;
    virtual bool IsBusy() const = 0;
    virtual bool IsAvailable(const std::string& productId) const = 0;
    virtual std::string PriceText(const std::string& productId) const = 0; // with the running coupon; empty: not known

    Event<const std::string&> Started; // by product id, as are all of these
    Event<const Purchase&> Paid;       // the money counts now, and its coupon still runs: for statistics
    Event<const Purchase&> Granting;   // features mark their own records now: one save holds everything
    Event<const Purchase&> Granted;    // the player has it: time for flights and thanks
    Event<const std::string&> Failed;  // for another reason than the player's own will: what the shop says of it
    Event<const std::string&> Ended;   // granted or not, the window is free again
    Event<> PricesChanged;
};

// Each feature that sells knows its products.
class IPurchaseContents {
public:
    virtual ~IPurchaseContents() = default;
    // What a product gives when nobody has shown it, as for a purchase that arrives late; none: not one of its own.
    virtual std::optional<std::vector<ItemRewardData>> GetRewardsOf(const std::string& productId) = 0;
};
