#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Store/StoreEvent.h"
#include "Domains/Data/Store/StoreSaveData.h"

// What the shop sells, and its saved record. The record is the current state: every view of a part of the shop reads
// and changes it here.
class StoreDataProvider : public Service,
                          public SheetLoader<StoreConfigurationParser>,
                          public ISavedDataLoader<StoreSaveData> {
public:
    // With a coupon, players buy the product whose id has this ending: gems_pouch_discount.
    static constexpr std::string_view DiscountEnding = "_discount";

    void LoadSavedData(StoreSaveData& record) override;

    const StoreConfiguration& Config() const { return _config; }
    StoreSaveData& Saved() const { return *_record; }
    bool HasSaved() const { return _record; } // false until the player's state is loaded

    // By product id: everything sold for money, once more at a coupon's price.
    const std::map<std::string, SimpleProduct>& PurchasableProducts() const { return _products; }
    const SimpleProduct* GetPurchasableProduct(const std::string& productId) const; // nullptr: no such product

    // The shop changes at 12:00 UTC, even while it is open.
    DateTime TargetUTC12Time() const { return _record->TargetTime; }
    TimerPtr Utc12Timer() const { return _turnover; }
    Event<> TurnedOver; // fires at noon, when the next change is already scheduled

    const RvDiscountOfferSetting* ActiveRvDiscountOffer() const;   // nullptr: no coupon is running
    const RvDiscountOfferSetting* PossibleRvDiscountOffer() const; // the coupon that is running or can be earned
    bool ActivateRvDiscountOffer(const RvDiscountOfferSetting& offer);
    void ConsumeRvDiscountOffer(const RvDiscountOfferSetting& offer);
    void ExpireRvDiscountOffer(const RvDiscountOfferSetting& offer);
    void MarkSpecialOfferSeen();

private:
    void Start() override;
    void TakeConfiguration(StoreConfiguration configuration, const IRemoteConfiguration*) override;
    void ResetCaps() { _record->DailyStoreCaps.ResetCaps(); }
    void MapProducts();
    void MapDiscounted();
    void AddProduct(SimpleProduct product);
    void TurnOver();
    void ArmTurnover();
    void ChooseRvDiscountOffer();

    StoreConfiguration _config;
    StoreSaveData* _record = nullptr;
    std::map<std::string, SimpleProduct> _products;
    TimerPtr _turnover;
    Inject<ITimerService> _timers;
};
