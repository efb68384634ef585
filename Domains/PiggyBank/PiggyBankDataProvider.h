#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/PiggyBank/IPiggyBankDataProvider.h"
#include "Domains/Data/PiggyBank/PiggyBankSaveData.h"
#include "Domains/Data/PiggyBank/PiggyBankSetting.h"

// How full the bank is with a number of stars, and how many coins they are worth.
class PiggyBankTiers {
public:
    void SetTiers(std::vector<PiggyBankSetting> settings);
    const std::vector<PiggyBankSetting>& Tiers() const { return _tiers; } // from the emptiest to the fullest
    bool HasTiers() const { return Cap() > 0; }
    uint32_t Cap() const { return _tiers.empty() ? 0 : uint32_t(std::max(_tiers.back().StarCap, 0)); }
    size_t TierOf(uint32_t stars) const; // returns the tier's place in Tiers
    int32_t CoinsFor(uint32_t stars, size_t tier) const;

private:
    std::vector<PiggyBankSetting> _tiers;
};

// The bank contains the player's balance of stars. The more stars there are, the more coins each star is worth.
class PiggyBankDataProvider : public Service,
                              public PiggyBankTiers,
                              public IPiggyBankDataProvider,
                              public IPiggyBankState,
                              public IPiggyBankTiers,
                              public ISavedDataLoader<PiggyBankSaveData> {
public:
    void Initialize(const std::vector<PiggyBankSetting>& settings) override { SetTiers(settings); }
    void LoadSavedData(PiggyBankSaveData& record) override { _record = &record; }

    bool Available() const override { return _available && HasTiers(); }
    void SetAvailable(bool available) override;
    void ResetPiggy() override;
    uint32_t LastXp() const override { return _record ? _record->LastPiggyXp : 0; }
    void SetLastXp(uint32_t stars) { _record->LastPiggyXp = std::min(stars, Cap()); }
    PiggyBankSaveData& Saved() const { return *_record; }

    uint32_t Stars() const { return _currencyDataProvider->GetCurrencyAmount(CurrencyType::Xp); }
    int32_t CoinsInside(bool withAllStars) const { return CoinsFor(StarsPaid(withAllStars), TierOf(Stars())); }
    int32_t Smash(bool withAllStars); // returns the coins

private:
    uint32_t StarsPaid(bool all) const { return all ? Stars() : std::min(Stars(), Cap()); }

    PiggyBankSaveData* _record = nullptr;
    bool _available = false;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IUserBalanceService> _userBalanceService;
};
