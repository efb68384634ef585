#include "Domains/Assets/LocalSounds.h"
#include "Domains/Assets/Views/PackedImages.h"

void AddAssets(Services& services) {
    services.Add<LocalSounds, ISoundAssetsProvider, IAddressableAudioClipAssetProvider>();
    services.Add<PackedImages, IImageCacheService>();
}
