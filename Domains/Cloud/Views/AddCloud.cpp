/*
 * Registers the cloud services. The version is read right here, so IVersion must be available
 * before this call.
 */
#include "Domains/Cloud/EventUpload.h"
#include "Domains/Cloud/FireStoreService.h"
#include "Domains/Cloud/FirebaseService.h"
#include "Domains/Data/Core/IVersion.h"

void AddCloud(Services& services) {
    services.Add<FirebaseAuthManager, IStartupStep>();
    services.Add<FirebaseService, IStartupStep>();
    services.Add<FireStoreService, IFireStoreService>(Inject<IVersion>()->GetVersion());
    services.Add<EventUpload>();
}
