/*
 * Registers the services that load, hold and save the player's data and record visits, each with
 * the interfaces by which other code can ask for it.
 */
#include "Domains/Data/Core/IVersion.h"
#include "Domains/Player/DiskSpaceWarning.h"
#include "Domains/Player/OtherDeviceNotice.h"
#include "Domains/Player/PersistentDataManager.h"
#include "Domains/Player/PlayerDataManager.h"
#include "Domains/Player/PlayerSaveManager.h"
#include "Domains/Player/ProtectedSerializationService.h"
#include "Domains/Player/Visits.h"

void AddPlayer(Services& services) {
    services.Add<ProtectedSerializationService, IAsyncSerializationService>();
    services.Add<PersistentDataManager, IPersistentDataManager>();
    services.Add<PlayerSaveManager, IPlayerSaveManager>();
    // One object stands behind all these interfaces, so they share its state. The version is asked
    // for right here, so IVersion must be available before AddPlayer is called.
    services.Add<PlayerDataManager, IPlayerDataLoader, IPlayerDataManager, IPlayerIdentify, ICloudGame,
                 IPlayerStateSaver, IPlayerBehavior, IOneTimeBool, IStartupStep>(Inject<IVersion>()->GetVersion());
    services.Add<Visits, IVisits, ISavedPart>();
    services.Add<DiskSpaceWarning>();
    services.Add<OtherDeviceNotice>();
}
