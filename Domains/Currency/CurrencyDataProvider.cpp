/*
 * Reads and changes the amounts in the player's saved record, which it points to but doesn't own.
 * Limits and charging values come from the configuration and apply to energy only.
 */
#include "Domains/Currency/CurrencyDataProvider.h"

void CurrencyDataProvider::InitBalance(CurrencyBalanceData& record) {
    _userBalance = &record;
    // Currencies missing in the record get an entry, while amounts already there stay as they are.
    for (auto& currency : EnumTableOf<CurrencyType>().Members)
        record.CurrenciesBalance.try_emplace(CurrencyType(currency.Value));
}

uint32_t CurrencyDataProvider::GetCurrencyAmount(CurrencyType currency) const {
    if (!_userBalance) return 0;
    auto found = _userBalance->CurrenciesBalance.find(currency);
    return found == _userBalance->CurrenciesBalance.end() ? 0 : uint32_t(found->second);
}

uint32_t CurrencyDataProvider::GetCurrencyMaxValue(CurrencyType currency) const {
    return currency == CurrencyType::Energy ? _configuration->EnergyBarSetting().MaxEnergy : INT32_MAX;
}
uint32_t CurrencyDataProvider::GetCurrencyChargeSeconds(CurrencyType currency) const {
    return currency == CurrencyType::Energy ? _configuration->EnergyBarSetting().ChargePerSecond : 0;
}
uint32_t CurrencyDataProvider::GetCurrencyAmountPerCharge(CurrencyType currency) const {
    // A configured amount of 0 counts as 1, so that a charge always brings something.
    return currency == CurrencyType::Energy ? std::max(_configuration->EnergyBarSetting().EnergyAmount, 1u) : 0;
}

int32_t CurrencyDataProvider::AddToCurrency(CurrencyType currency, int32_t delta) {
    if (delta < 0 && IsCurrencyUseUnlimited(currency)) return 0;
    auto& balance = _userBalance->CurrenciesBalance[currency];
    // Calculated in 64 bits: 3 - 5 becomes 0 and returns -3. The upper limit is that of the type,
    // not GetCurrencyMaxValue, so gifts may exceed the energy maximum.
    int64_t before = uint32_t(balance), after = std::clamp<int64_t>(before + delta, 0, UINT32_MAX);
    balance = uint32_t(after);
    return int32_t(after - before);
}

void CurrencyDataProvider::SetCurrencyUseUnlimited(CurrencyType currency, bool isUnlimited) {
    if (isUnlimited) _unlimited.insert(currency);
    else _unlimited.erase(currency);
}
