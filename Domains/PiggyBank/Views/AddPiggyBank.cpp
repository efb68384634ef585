#include "Domains/PiggyBank/PiggyBankDataProvider.h"

void AddPiggyBank(Services& services) {
    services.Add<PiggyBankDataProvider, IPiggyBankDataProvider, IPiggyBankState, IPiggyBankTiers,
                 ISavedDataLoader<PiggyBankSaveData>>();
}
