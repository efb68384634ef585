#include "Domains/Assets/LocalSounds.h"

void AddAssets(Services& services) {
    services.Add<LocalSounds, ISoundAssetsProvider, IAddressableAudioClipAssetProvider>();
}
