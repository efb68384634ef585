/*
 * Translates currency codes into the symbols shown with prices, from a table that is built once,
 * at the first call.
 */
#include "Domains/Data/Currency/CurrencyCodeMapper.h"

std::string CurrencyCodeMapper::GetSymbol(const std::string& code) {
    static const std::map<std::string_view, const char*> SymbolsByCode = {
        {"AED", "د.إ"},  {"ARS", "$"},  {"AUD", "$"},    {"BGN", "лв."}, {"BRL", "R$"},  {"CAD", "$"},
        {"CHF", "CHF"},  {"CLP", "$"},  {"CNY", "¥"},    {"COP", "$"},   {"CZK", "Kč"},  {"DKK", "kr."},
        {"EGP", "ج.م."}, {"EUR", "€"},  {"GBP", "£"},    {"HKD", "HK$"}, {"HUF", "Ft"},  {"IDR", "Rp"},
        {"ILS", "₪"},    {"INR", "₹"},  {"JPY", "¥"},    {"KRW", "₩"},   {"KZT", "₸"},   {"MXN", "$"},
        {"MYR", "RM"},   {"NGN", "₦"},  {"NOK", "kr"},   {"NZD", "$"},   {"PEN", "S/"},  {"PHP", "₱"},
        {"PKR", "Rs"},   {"PLN", "zł"}, {"QAR", "ر.ق."}, {"RON", "lei"}, {"RSD", "RSD"}, {"RUB", "₽"},
        {"SAR", "ر.س."}, {"SEK", "kr"}, {"SGD", "$"},    {"THB", "฿"},   {"TRY", "₺"},   {"TWD", "NT$"},
        {"UAH", "₴"},    {"USD", "$"},  {"VND", "₫"},    {"ZAR", "R"}};
    // The search is exact, so "eur" isn't found and comes back unchanged. Several codes share a
    // symbol, such as "$", so a symbol can't be turned back into its code.
    auto found = SymbolsByCode.find(code);
    return found == SymbolsByCode.end() ? code : found->second;
}
