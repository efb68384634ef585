#pragma once
#include "Domains/Data/Store/StorePurchaseHistory.h"

struct NoAdsPurchasedHistoryItem {
    std::optional<::StorePurchasedProduct> StorePurchasedProduct;
    int64_t EndTimestamp = 0; // 0: for ever

    FIELDS(StorePurchasedProduct, EndTimestamp)
    bool operator==(const NoAdsPurchasedHistoryItem&) const = default;
};

struct NoAdsPurchasedHistory {
    std::vector<NoAdsPurchasedHistoryItem> NoAdsPurchasedHistoryItems; // oldest first

    FIELDS(NoAdsPurchasedHistoryItems)
    bool operator==(const NoAdsPurchasedHistory&) const = default;
};
