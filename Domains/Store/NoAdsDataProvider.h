#pragma once
#include "Domains/Data/Configuration/IConfigurationService.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Mediation/IMediationOffersDataProvider.h"
#include "Domains/Data/Mediation/IPlayersAds.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Store/INoAdsDataProvider.h"
#include "Domains/Data/Store/INoAdsState.h"
#include "Domains/Store/StoreDataProvider.h"

// Time without ads, and how many ads the player has seen today. Every grant adds its hours to the history, and only the
// history decides whether the time is running now.
class NoAdsDataProvider : public Service,
                          public INoAdsDataProvider,
                          public INoAdsState,
                          public IMediationOffersDataProvider,
                          public ISavedDataLoader<StoreSaveData> {
public:
    void LoadSavedData(StoreSaveData& record) override;

    bool IsNoAdsActive() const override { return History().IsNoAdsActive(); }
    bool IsNoAdsForeverActive() const override { return History().HasNoAdsForeverPurchased(); }
    int64_t GetNoAdsOfferExpiryTimestamp() const override { return History().GetActiveNoAdsEndTimestamp(); }
    void SetNoAdsPurchased(double hours) override;
    bool IsForSale() const { return _ads->SeesAds() && !IsNoAdsActive(); } // whether time without ads is for sale
    void LogNoAdsProductPurchased(const StorePurchasedProduct& product, double hours); // 0 hours: for ever
    std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const override;

    DateTime LastInterstitialShownDateTime() const override;
    int32_t CurrentDailyInterstitialAdCount() const override;
    void SetCurrentDailyInterstitialAdCount(int32_t count) override;
    DateTime LastCappedNoAdsOfferDateTime() const override;
    int32_t CurrentDailyNoAdsCappedCount() const override;
    void SetCurrentDailyNoAdsCappedCount(int32_t count) override;
    bool CanDisplayRvPlacementByName(const std::string& placementName) override;
    void MarkRvPlacementShown(const std::string& placementName) override;
    void ClearMediationHistory() override;

private:
    ::NoAdsPurchasedHistory& History() const { return _record->NoAdsPurchasedHistory; }
    MediationSaveData& Ads() const { return _record->MediationSaveData; }
    void ScheduleEnd();
    void TellState() { OnNoAdsActiveChanged(IsNoAdsActive()); }
    void TryResetRvCapsHistory();
    const NoAdsSubstituteSetting* GetNoAdsSubstitute(int32_t hours) const;
    std::optional<ItemRewardData> Substitute(int32_t hours, const std::vector<ItemRewardData>& others) const;
    ItemConfigs ItemsOf(ItemCollectionGroupType group, int32_t rank) const;

    StoreSaveData* _record = nullptr;
    Inject<StoreDataProvider> _store;
    Inject<IItemsDataProvider> _items;
    Inject<IMediationConfiguration> _configuration;
    Inject<IPlayersAds> _ads;
    Inject<ITimerService> _timers;
};
