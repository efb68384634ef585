#pragma once
#include "Domains/Core/Tests/TestClock.h"
#include "Domains/Data/FTUE/ICaseSettings.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Store/IStoreDataProvider.h"
#include "Domains/Items/GridDataProvider.h"
#include "Domains/Items/ItemsDataProvider.h"
#include "Domains/Items/StorageDataProvider.h"
#include "engine/core/Log.h"

// A small catalogue. Ids contain the collection and the rank: 1403 is a shirt of rank 3.
struct SmallCatalogue : ItemCollectionsConfiguration {
    SmallCatalogue() {
        using enum ItemDepartmentType;
        using Type = ItemCollectionType;
        Chain(Outfit, Type::Shirts, 8);
        Chain(Outfit, Type::Pants, 8);
        Chain(Footwear, Type::Sneakers, 5);
        Chain(Hair, Type::HairBrushes, 5);
        Chain(Currency, Type::Coins, 5);
        Fill(ItemConfigurations.emplace_back(), Currency, Type::Coins, 6);
        ItemConfigurations.back().ID = SpecialItemIds::CoinsItemID; // rewards in coins use this id
        Fill(ItemConfigurations.emplace_back(), Currency, Type::Energy, 1);
        ItemConfigurations.back().ID = SpecialItemIds::EnergyItemID;
        Chain(Gifts, Type::Wallets, 3);
        Chain(Outfit, Type::Closets, 3);
        CaseItemConfig closet;
        Fill(closet, Outfit, Type::Closets, 4);
        closet.ItemType = ItemCollectionGroupType::CaseItems;
        closet.ItemOutput = 30;
        closet.CaseSpawnData = {{1401, 70}, {1501, 30}};
        closet.RoundOneChargeSeconds = 600;
        closet.SkipRechargeGems = 4;
        CaseItemConfigurations.push_back(closet);
        GiftPackItemConfig pack;
        Fill(pack, Gifts, Type::GiftBoxes, 1);
        pack.ItemOutput = 4;
        pack.CaseSpawnData = {{1401, 50}, {1701, 50}};
        GiftPackItemConfigurations.push_back(pack);
        GoodyBagItemConfig bag;
        Fill(bag, Gifts, Type::GoodyBags, 1);
        bag.ItemType = ItemCollectionGroupType::GoodyBags;
        bag.ItemOutput = 3;
        bag.CaseSpawnData = {{7, 100}};
        GoodyBagsItemConfigurations.push_back(bag);
        BoosterItemConfig booster;
        Fill(booster, Currency, Type::TimeSkipBoosters, 1);
        booster.ItemType = ItemCollectionGroupType::Boosters;
        BoosterItemConfigurations.push_back(booster);
    }
    static void Fill(ItemConfig& item, ItemDepartmentType department, ItemCollectionType collection, int32_t rank) {
        item.ItemDepartmentType = department;
        item.ItemCollectionType = collection;
        item.ID = int32_t(collection) * 100 + rank;
        item.Rank = rank;
        item.SaleValue = item.Value = rank * 10;
        item.UnmergeGemsCost = rank > 2 ? 5 : 0;
    }
    void Chain(ItemDepartmentType department, ItemCollectionType collection, int32_t ranks) {
        for (int32_t rank = 1; rank <= ranks; ++rank)
            Fill(ItemConfigurations.emplace_back(), department, collection, rank);
    }
};

// Answers of other services, which tests can change.
struct Neighbours : ICurrencyDataProvider, IWardrobeConfiguration, ICaseSettings, IStoreDataProvider {
    uint32_t Gems = 4;
    int32_t Slots = 5;
    CaseDifficulty Difficulty;
    std::optional<ItemCollectionType> MainCollection;
    ItemConfigs Offer;

    uint32_t GetCurrencyAmount(CurrencyType) const override { return Gems; }
    bool CanUseCurrency(CurrencyType, uint32_t amount) const override { return amount <= Gems; }
    bool IsCurrencyUseUnlimited(CurrencyType) const override { return false; }
    bool IsCurrencyAtMaxValue(CurrencyType) const override { return false; }
    uint32_t GetCurrencyMaxValue(CurrencyType) const override { return 100; }
    uint32_t GetCurrencyChargeSeconds(CurrencyType) const override { return 0; }
    uint32_t GetCurrencyAmountPerCharge(CurrencyType) const override { return 0; }
    int32_t MaxWardrobeSlots() const override { return Slots; }
    CaseDifficulty CaseDifficultyConfig() const override { return Difficulty; }
    std::optional<ItemCollectionType> GetMainCollectionOfCase(int32_t) const override { return MainCollection; }
    ItemConfigs GetGoodyBagOfferItemsForItem(int32_t) const override { return Offer; }
    std::vector<ItemIdAmount> JokerGoodyBagItemIDCounts() const override { return {{1701, 1}, {9999, 1}}; }
    std::vector<ItemIdAmount> GetItemCountsFromGoodyBags(int32_t offerId) const override { return {{1402, offerId}}; }
};

// The rules of the board and nothing else.
struct BoardRules : TestClock, Neighbours {
    Services Scope;
    BoardSaveData Save;
    OneTimeFlags Flags;
    ItemsDataProvider& Items = Scope.Add<ItemsDataProvider, IItemsDataProvider, IItemsDataSetter>();
    StorageDataProvider& Wardrobe = Scope.Add<StorageDataProvider, IStorageDataProvider>();
    GridDataProvider& Model = Scope.Add<GridDataProvider, IGridDataProvider, ISavedDataUpdater>();
    IGridDataProvider& Board = Model;

    BoardRules() {
        Scope.Offer<ICurrencyDataProvider, IWardrobeConfiguration, ICaseSettings, IStoreDataProvider>(*this);
        Scope.Start();
        Items.Init(SmallCatalogue());
        Offer = {Items.GetItem(1402)};
        Items.LoadSavedData(Flags);
        Items.LoadSavedData(Save);
        Wardrobe.LoadSavedData(Save);
        Model.LoadSavedData(Save);
    }
    GridItemPtr Put(int32_t id, Int2 cell) {
        return Board.AddItemAt(cell, Items.GetItem(id), true) ? Board.GetItemAt(cell) : nullptr;
    }
    std::vector<int32_t> Ids(const std::vector<GridItemPtr>& items) {
        std::vector<int32_t> ids;
        for (auto& item : items) ids.push_back(item->Id());
        return ids;
    }
};
