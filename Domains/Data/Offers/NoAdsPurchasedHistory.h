#pragma once
#include "Domains/Data/Store/StorePurchaseHistory.h"

struct NoAdsPurchasedHistoryItem {
    std::optional<::StorePurchasedProduct> StorePurchasedProduct;
    int64_t EndTimestamp = 0; // 0: for ever

    FIELDS(StorePurchasedProduct, EndTimestamp)
    bool operator==(const NoAdsPurchasedHistoryItem&) const = default;
    bool IsNoAdsForever() const { return EndTimestamp == 0 && StorePurchasedProduct; }
    double TimeLeftSeconds() const {
        if (EndTimestamp == 0) return 0;
        return std::max(0., TimeUtils::GetSecondsBetweenTimestampAndUtcNow(EndTimestamp));
    }
};

struct NoAdsPurchasedHistory {
    std::vector<NoAdsPurchasedHistoryItem> NoAdsPurchasedHistoryItems; // oldest first

    FIELDS(NoAdsPurchasedHistoryItems)
    bool operator==(const NoAdsPurchasedHistory&) const = default;

    bool HasNoAdsForeverPurchased() const {
        return std::ranges::any_of(NoAdsPurchasedHistoryItems, &NoAdsPurchasedHistoryItem::IsNoAdsForever);
    }
    bool IsNoAdsActive() const { return HasNoAdsForeverPurchased() || LeftSeconds() > 0; }
    int64_t GetActiveNoAdsEndTimestamp() const { // 0: for ever, or never bought
        if (HasNoAdsForeverPurchased() || NoAdsPurchasedHistoryItems.empty()) return 0;
        return NoAdsPurchasedHistoryItems.back().EndTimestamp;
    }
    // Hours are added to a running period. 0 or less: for ever.
    void LogNoAdsProductPurchased(const StorePurchasedProduct& product, double hours = 0) {
        auto& items = NoAdsPurchasedHistoryItems;
        // The shop has reported the same purchase twice.
        if (!items.empty() && items.back().StorePurchasedProduct == product) return;
        int64_t end = 0;
        if (hours > 0 && !HasNoAdsForeverPurchased())
            end = TimeUtils::AddSecondsToUtcTimestamp(TimeUtils::GetCurrentUtcTimestampMillis(),
                                                      LeftSeconds() + hours * TimeUtils::SecondsInAnHour);
        items = {{product, end}};
    }
    void ClearHistory() { NoAdsPurchasedHistoryItems.clear(); }

private:
    double LeftSeconds() const {
        double left = 0;
        for (auto& item : NoAdsPurchasedHistoryItems) left = std::max(left, item.TimeLeftSeconds());
        return left;
    }
};
