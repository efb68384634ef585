#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"
#include "Domains/Data/Items/ItemEnums.h"

// Every currency is both a collection of items on the board and a balance in the header.
class CurrencyUtils {
public:
    static std::optional<CurrencyType> ToCurrencyType(ItemCollectionType collection) {
        switch (collection) {
        case ItemCollectionType::Energy: return CurrencyType::Energy;
        case ItemCollectionType::Coins: return CurrencyType::Coins;
        case ItemCollectionType::Gems: return CurrencyType::Gems;
        case ItemCollectionType::Stars: return CurrencyType::Xp;
        default: return {};
        }
    }
    static std::optional<ItemCollectionType> ToCollectionType(CurrencyType currency) {
        switch (currency) {
        case CurrencyType::Energy: return ItemCollectionType::Energy;
        case CurrencyType::Coins: return ItemCollectionType::Coins;
        case CurrencyType::Gems: return ItemCollectionType::Gems;
        case CurrencyType::Xp: return ItemCollectionType::Stars;
        default: return {};
        }
    }
};
