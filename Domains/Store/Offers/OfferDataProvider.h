#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Store/INoAdsDataProvider.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Store/Offers/OfferConfig.h"
#include "Domains/Store/StoreDataProvider.h"

// The offers of one kind and the player's records of them. Players see one size of an offer at a time: a larger one
// after a purchase, a smaller one after days without a purchase. Don't keep a record: Renew updates it and returns it.
class BaseOfferDataProvider : public Service, public ISavedDataLoader<StoreSaveData>, public IPurchaseContents {
public:
    virtual OfferType Type() const = 0;
    void LoadSavedData(StoreSaveData& record) override;

    // One entry for each trigger of an offer, in the sheet's order. Those that are off come last.
    const std::vector<OfferConfig>& Configs() const { return _configs; }
    const OfferConfig* GetOfferConfig(int32_t offerId) const; // the offer's first entry; nullptr: no such offer
    std::vector<int32_t> GetActiveOfferIds() const;
    const OfferOptionSetting* GetOfferOptionSetting(OfferOption option) const; // nullptr: none
    const OfferOptionSetting* GetOfferOptionForProduct(const std::string& productId) const;

    // The size that the player sees now; nullptr: the offer isn't for this player.
    OfferSaveData* Renew(int32_t offerId);
    std::optional<int32_t> GetNextValidOptionForOffer(int32_t offerId, int32_t usedOptionId, bool isOnExpiry) const;
    std::vector<OfferOption> GetActiveTriggeredOffers(); // seen, and still for sale
    virtual size_t NeededThings() const { return 1; }    // an offer with fewer things doesn't open
    virtual void MarkOfferAsPurchased(OfferOption option) = 0;
    virtual int32_t GetPurchaseCountForOffer(int32_t offerId) const = 0;
    virtual void ClearActiveOffers() = 0; // forgets that the player has seen or bought any offer
    // Purchases whose time without ads is still running.
    std::vector<NoAdsPurchasedHistoryItem> GetActiveNoAdsPurchases() const;

    // Stays the same until the offer is bought. An offer for an empty case contains things of the collection that is
    // missing.
    virtual std::vector<ItemRewardData> GetRewardsListFrom(const OfferOptionSetting& option,
                                                           ItemCollectionType missing = ItemCollectionType::None) = 0;
    std::optional<std::vector<ItemRewardData>> GetRewardsOf(const std::string& productId) override;

protected:
    virtual void TakeConfiguration(const StoreConfiguration& config) = 0;
    void Take(const auto& configs, const auto& options) {
        _configs.clear();
        _options.clear();
        for (bool isActive : {true, false})
            for (auto& config : configs)
                if (config.IsActive == isActive) _configs.push_back(OfferConfig::Of(config));
        for (auto& option : options) _options.push_back(OfferOptionSetting::Of(option));
        ReportMissingOptions();
    }
    virtual OfferSaveData* Find(int32_t offerId) = 0; // nullptr: no record yet
    virtual OfferSaveData& Add(int32_t offerId, int32_t optionId) = 0;
    virtual std::vector<int32_t> GetPurchasedOptions(int32_t offerId) const = 0;
    virtual void ForgetRewards(int32_t) {}

    StoreSaveData* _saved = nullptr;
    Inject<IItemsRewardsController> _rewards;

private:
    void ReportMissingOptions() const;
    bool IsForPlayer(const OfferConfig& offer) const;
    std::vector<int32_t> OptionsOf(int32_t offerId) const; // the smallest first
    std::optional<int32_t> OptionFor(const OfferConfig& offer, const OfferSaveData* record) const;

    std::vector<OfferConfig> _configs;
    std::vector<OfferOptionSetting> _options;
    Inject<StoreDataProvider> _store;
    Inject<IPlayerSaveManager> _playerProgress;
};

// Offers that are bought as a whole.
class PersonalOfferDataProvider : public BaseOfferDataProvider {
public:
    OfferType Type() const override { return OfferType::Personal; }
    int32_t GetPurchaseCountForOffer(int32_t offerId) const override { return History().GetPurchaseCountFor(offerId); }
    void MarkOfferAsPurchased(OfferOption option) override {
        History().MarkOfferAsPurchased(option.OfferId, option.OptionId);
    }
    void ClearActiveOffers() override { History().ClearActiveOffers(); }
    std::vector<ItemRewardData> GetRewardsListFrom(const OfferOptionSetting& option,
                                                   ItemCollectionType missing) override;

private:
    PersonalOffersHistory& History() const { return _saved->PersonalOffersHistory; }
    void TakeConfiguration(const StoreConfiguration& config) override;
    OfferSaveData* Find(int32_t offerId) override {
        return PersonalOffersHistory::Records::Find(History().ActivePersonalOffers, offerId);
    }
    OfferSaveData& Add(int32_t offerId, int32_t optionId) override {
        return History().AddPersonalOfferData(offerId, optionId);
    }
    std::vector<int32_t> GetPurchasedOptions(int32_t offerId) const override {
        return History().GetPurchasedOptionsForOffer(offerId);
    }
};

// Offers from which players pick three things. The things are drawn once and stay until three are bought.
class PapOfferDataProvider : public BaseOfferDataProvider {
public:
    static constexpr size_t NeededSelectedItemsCount = 3;

    OfferType Type() const override { return OfferType::Pap; }
    size_t NeededThings() const override { return NeededSelectedItemsCount; }
    int32_t GetPurchaseCountForOffer(int32_t offerId) const override { return History().GetPurchaseCountFor(offerId); }
    void MarkOfferAsPurchased(OfferOption option) override {
        History().MarkOfferAsPurchased(option.OfferId, option.OptionId);
    }
    void ClearActiveOffers() override { History().ClearActiveOffers(); }
    std::vector<ItemRewardData> GetRewardsListFrom(const OfferOptionSetting& option,
                                                   ItemCollectionType missing) override;
    std::optional<std::vector<ItemRewardData>> GetRewardsOf(const std::string& productId) override;

private:
    PapHistory& History() const { return _saved->PapHistory; }
    void TakeConfiguration(const StoreConfiguration& config) override;
    PapSaveData* Find(int32_t offerId) override {
        return PapHistory::Records::Find(History().ActivePapOffers, offerId);
    }
    OfferSaveData& Add(int32_t offerId, int32_t optionId) override { return History().AddPapData(offerId, optionId); }
    std::vector<int32_t> GetPurchasedOptions(int32_t offerId) const override {
        return History().GetPurchasedOptionsForOffer(offerId);
    }
    void ForgetRewards(int32_t offerId) override { Find(offerId)->Rewards.clear(); }
    ItemRewards OnlyKnown(ItemRewards rewards) const;

    Inject<IItemsDataProvider> _items;
    Inject<INoAdsDataProvider> _noAds;
};
