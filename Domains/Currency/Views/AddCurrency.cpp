/*
 * Registers the currency data provider and the balance service under the interfaces through which
 * other code asks for them.
 */
#include "Domains/Currency/CurrencyDataProvider.h"
#include "Domains/Currency/UserBalanceService.h"

void AddCurrency(Services& services) {
    services.Add<CurrencyDataProvider, ICurrencyDataProvider>();
    services.Add<UserBalanceService, IUserBalanceService, IBalanceUpdates, ISavedDataLoader<CurrencyBalanceData>,
                 ISavedDataUpdater>();
}
