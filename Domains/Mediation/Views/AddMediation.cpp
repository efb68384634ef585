#include "Domains/Mediation/ClosedMediation.h"

void AddMediation(Services& services) {
    services.Add<ClosedMediation, IMediationManager, IMediationBannerController>();
}
