#pragma once
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Store/SimpleProduct.h"

// One purchase with real money.
struct StorePurchasedProduct {
    int32_t ProductType = 0;
    std::string ProductId;
    Decimal Price; // in the player's currency
    std::string PriceString;
    std::string CurrencyCode;
    std::string TransactionId;
    int64_t PurchaseTimestamp = 0;
    Decimal UsdPrice; // 0: not known
    std::vector<ItemRewardData> Rewards;

    FIELDS(ProductType, ProductId, Price, PriceString, CurrencyCode, TransactionId, PurchaseTimestamp, UsdPrice,
           Rewards)
    bool IsUsdPriceValid() const { return UsdPrice > Decimal(); }
    bool operator==(const StorePurchasedProduct& other) const { // ignores the dollar price, which may be added later
        return ProductType == other.ProductType && ProductId == other.ProductId && Price == other.Price &&
               PriceString == other.PriceString && CurrencyCode == other.CurrencyCode &&
               TransactionId == other.TransactionId && PurchaseTimestamp == other.PurchaseTimestamp;
    }
};

struct StorePurchaseHistory {
    std::vector<StorePurchasedProduct> PurchasedProducts;
    Decimal TotalSpent; // in mixed currencies; removing records doesn't lower the totals
    int32_t TotalPurchased = 0;
    Decimal TotalUsdSpent;

    FIELDS(PurchasedProducts, TotalSpent, TotalPurchased, TotalUsdSpent)
    bool operator==(const StorePurchaseHistory&) const = default;

    bool DidPurchaseProduct(std::string_view productId) const { return GetLastPurchasedProduct(productId); }
    bool KnowsTransaction(std::string_view transactionId) const {
        return std::ranges::count(PurchasedProducts, transactionId, &StorePurchasedProduct::TransactionId) > 0;
    }
    // The latest purchase; nullptr: never bought.
    const StorePurchasedProduct* GetLastPurchasedProduct(std::string_view productId) const {
        return Last([=](auto& product) { return product.ProductId == productId; });
    }
    const StorePurchasedProduct* GetLastPurchasedProductWithName(std::string_view name) const {
        return Last([=](auto& product) { return product.ProductId.starts_with(name); });
    }
    void AddPurchasedProduct(StorePurchasedProduct product) {
        product.PurchaseTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
        ++TotalPurchased;
        TotalSpent = TotalSpent + product.Price;
        TotalUsdSpent = TotalUsdSpent + product.UsdPrice;
        PurchasedProducts.push_back(std::move(product));
    }
    // Adds dollar prices that were unknown at the purchase. False if some are still unknown.
    bool InvalidateHistoryUsdPrices(const std::map<std::string, SimpleProduct>& catalogue) {
        bool complete = true;
        for (auto& product : PurchasedProducts) {
            if (product.IsUsdPriceValid()) continue;
            auto known = catalogue.find(product.ProductId);
            if (known != catalogue.end()) product.UsdPrice = known->second.UsdCost;
            if (product.IsUsdPriceValid()) TotalUsdSpent = TotalUsdSpent + product.UsdPrice;
            else complete = false;
        }
        return complete;
    }
    void ClearHistory(std::string_view name) { // the totals stay
        std::erase_if(PurchasedProducts, [=](auto& product) { return product.ProductId.starts_with(name); });
    }

private:
    template <class F> const StorePurchasedProduct* Last(F&& isMeant) const {
        const StorePurchasedProduct* last = nullptr;
        for (auto& product : PurchasedProducts)
            if (isMeant(product) && (!last || product.PurchaseTimestamp >= last->PurchaseTimestamp)) last = &product;
        return last;
    }
};
