#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Store/StoreDataProvider.h"
#include "platform/purchases/IPurchases.h"

// Money is taken only after the disk has what was shown, and confirmed only after it has what was granted. So a
// purchase may be cut off anywhere: the shop tells it again at the next start, and the history knows whether it was
// granted.
class PurchaseService : public Service, public IPurchaseService, public IStartupStep {
public:
    void Open(); // once the player's state is there
    StartupPhase Phase() const override { return StartupPhase::InAppStoreInit; }
    Task<> Prepare(Progress) override { // prices may follow later
        Open();
        co_return;
    }
    bool Buy(const std::string& productId, std::vector<ItemRewardData> rewards) override;
    bool IsBusy() const override { return !_inWindow.empty(); }
    bool IsAvailable(const std::string& productId) const override { return _shop->Find(IdToday(productId)); }
    std::string PriceText(const std::string& productId) const override;

private:
    void Start() override;
    void GrantOwed();
    std::optional<Purchase> PurchaseOf(const std::string& soldId) const; // none: nobody sells it
    std::string IdToday(const std::string& productId) const;             // with the coupon's ending while one runs
    Task<> Pay(std::string soldId);
    void OnBought(const ShopTransaction& transaction);
    void SetAside(bool isDiscounted);
    void OnFailed(const PurchaseFailure& failure);
    void End(const std::string& productId);
    std::optional<std::vector<ItemRewardData>> RewardsOf(const std::string& productId) const;
    void Grant(const Purchase& purchase);
    void AddToGame(const Purchase& purchase);
    Task<> KeepAndConfirm(std::string transactionId);
    void UseCoupon();

    std::string _inWindow;         // sold now; empty: nothing
    std::set<std::string> _unkept; // granted, and not on the disk yet
    Inject<IPurchases> _shop;
    Inject<StoreDataProvider> _store;
    Inject<IItemsRewardsController> _rewards;
    Inject<IPlayerStateSaver> _saver;
};
