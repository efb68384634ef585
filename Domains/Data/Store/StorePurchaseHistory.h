#pragma once
#include "engine/core/Record.h"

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

    FIELDS(ProductType, ProductId, Price, PriceString, CurrencyCode, TransactionId, PurchaseTimestamp, UsdPrice)
    bool operator==(const StorePurchasedProduct& other) const { // the dollar price may be mended later
        return ProductType == other.ProductType && ProductId == other.ProductId && Price == other.Price &&
               PriceString == other.PriceString && CurrencyCode == other.CurrencyCode &&
               TransactionId == other.TransactionId && PurchaseTimestamp == other.PurchaseTimestamp;
    }
};

struct StorePurchaseHistory {
    std::vector<StorePurchasedProduct> PurchasedProducts;
    Decimal TotalSpent; // over all currencies; removing records does not lower the totals
    int32_t TotalPurchased = 0;
    Decimal TotalUsdSpent;

    FIELDS(PurchasedProducts, TotalSpent, TotalPurchased, TotalUsdSpent)
    bool operator==(const StorePurchaseHistory&) const = default;
};
