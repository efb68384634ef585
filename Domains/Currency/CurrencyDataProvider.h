/*
 * Answers questions about balances and holds the only code that changes them. The amounts live in
 * the saved record, while the unlimited currencies are known to this object alone and must be set
 * again after a restart.
 */
#pragma once
#include "Domains/Data/Configuration/IEnergyBarConfiguration.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"

class CurrencyDataProvider : public Service, public ICurrencyDataProvider {
public:
    uint32_t GetCurrencyAmount(CurrencyType currency) const override;
    // An unlimited currency can pay any amount, whatever the balance is.
    bool CanUseCurrency(CurrencyType currency, uint32_t amount) const override {
        return IsCurrencyUseUnlimited(currency) || GetCurrencyAmount(currency) >= amount;
    }
    bool IsCurrencyUseUnlimited(CurrencyType currency) const override { return _unlimited.contains(currency); }
    // Uses >=, because a balance may lie above the maximum after a gift.
    bool IsCurrencyAtMaxValue(CurrencyType currency) const override {
        return GetCurrencyAmount(currency) >= GetCurrencyMaxValue(currency);
    }
    uint32_t GetCurrencyMaxValue(CurrencyType currency) const override;
    uint32_t GetCurrencyChargeSeconds(CurrencyType currency) const override;
    uint32_t GetCurrencyAmountPerCharge(CurrencyType currency) const override;

    // Only for UserBalanceService.
    void InitBalance(CurrencyBalanceData& record);
    int32_t AddToCurrency(CurrencyType currency, int32_t delta); // returns how much was really added or taken
    void SetCurrencyUseUnlimited(CurrencyType currency, bool isUnlimited);

private:
    // Null until InitBalance. Amounts then read as 0, but AddToCurrency needs the record.
    CurrencyBalanceData* _userBalance = nullptr;
    std::set<CurrencyType> _unlimited;
    Inject<IEnergyBarConfiguration> _configuration;
};
