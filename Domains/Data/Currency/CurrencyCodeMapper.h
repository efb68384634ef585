#pragma once

// Prices of the store come with the code of their currency.
class CurrencyCodeMapper {
public:
    static std::string GetSymbol(const std::string& code); // an unknown code stands for itself
};
