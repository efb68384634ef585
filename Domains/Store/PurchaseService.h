#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Player/SavedPart.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Data/Store/IRvDiscountProgress.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Store/StoreDataProvider.h"
#include "platform/purchases/IPurchases.h"

// Payments that have arrived while nobody here knew what was chosen for them.
struct WaitingPayments {
    static constexpr const char* SavedAs = "waitingPayments";
    std::map<std::string, int64_t> Arrivals; // by transaction id, in UTC ms
    FIELDS(Arrivals)
};

// The shop takes money only after the offered rewards are saved, and the purchase is confirmed only after the granted
// ones are. So a purchase may be interrupted at any moment: the shop reports it again at the next start, and the
// history knows whether it was granted.
class PurchaseService : public Service,
                        public IPurchaseService,
                        public IStartupStep,
                        public SavedPart<WaitingPayments> {
public:
    void Open(); // call after the player's game has loaded
    StartupPhase Phase() const override { return StartupPhase::InAppStoreInit; }
    Task<> Prepare(Progress) override { // prices may arrive later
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
    // While a coupon is active, the id has the ending for the discount.
    std::string IdToday(const std::string& productId) const;
    std::string IdToBuy(const std::string& productId) const;
    Task<> Pay(std::string soldId);
    void OnBought(const ShopTransaction& transaction);
    bool AwaitsChoice(const ShopTransaction& transaction);
    void OnMerged();
    void TakeWaiting();
    void Deliver(const ShopTransaction& transaction);
    void OnFailed(const PurchaseFailure& failure);
    void End(const std::string& productId);
    const PendingPurchase* PendingOf(const std::string& soldId) const;
    void Forget(const std::string& soldId);
    void Grant(const Purchase& purchase);
    void AddToGame(const Purchase& purchase);
    Task<> KeepAndConfirm(std::string transactionId);
    void UseCoupon(const std::string& soldId);

    Running _opening;                      // waits until the shop has opened or has taken too long
    std::string _inWindow;                 // the product being bought; empty: none
    std::set<std::string> _unkept;         // granted but not saved yet
    std::vector<ShopTransaction> _waiting; // payments that wait for the cloud's answer
    Running _nextLook;                     // at the waiting payments
    Inject<IPurchases> _shop;
    Inject<StoreDataProvider> _store;
    Inject<IItemsRewardsController> _rewards;
    Inject<IPlayerStateSaver> _saver;
    Inject<ICloudGame> _cloudGame;
    Inject<ICurrentEpisode> _episode;
    Inject<IRvDiscountProgress> _discount;
};
