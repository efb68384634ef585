#pragma once

// The shop's prices contain currency codes. Players see symbols.
class CurrencyCodeMapper {
public:
    static std::string GetSymbol(const std::string& code); // returns unknown codes unchanged
};
