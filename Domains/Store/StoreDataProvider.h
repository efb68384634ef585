#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Store/StoreEvent.h"
#include "Domains/Data/Store/StoreSaveData.h"

// What the shop sells, and what it remembers. The saved record is the living state: whoever shows a part of the shop
// reads it and writes it here.
class StoreDataProvider : public Service,
                          public SheetLoader<StoreConfigurationParser>,
                          public ISavedDataLoader<StoreSaveData> {
public:
    // A product id ends so at the price that a coupon gives.
    static constexpr std::string_view DiscountEnding = "_discount";

    void LoadSavedData(StoreSaveData& record) override;

    const StoreConfiguration& Config() const { return _config; }
    StoreSaveData& Saved() const { return *_record; }
    bool HasSaved() const { return _record; } // not before the player's state is there

    // By product id: everything sold for money, also at the price that a coupon gives.
    const std::map<std::string, SimpleProduct>& PurchasableProducts() const { return _products; }
    const SimpleProduct* GetPurchasableProductProduct(const std::string& productId) const; // nullptr: not sold

    // The shop changes at 12:00 UTC, also while it is open.
    DateTime TargetUTC12Time() const { return _record->TargetTime; }
    TimerPtr Utc12Timer() const { return _turnover; }
    Event<> TurnedOver; // the next turn is set already

    const RvDiscountOfferSetting* ActiveRvDiscountOffer() const;   // nullptr: no coupon runs
    const RvDiscountOfferSetting* PossibleRvDiscountOffer() const; // its turn to be earned, or running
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
