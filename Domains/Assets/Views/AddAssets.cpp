#include "Domains/Assets/AssetsManager.h"
#include "Domains/Assets/LocalSounds.h"
#include "Domains/Assets/Views/ImageCacheService.h"
#include "Domains/Assets/Views/SpriteAssetProvider.h"
#include "Domains/Assets/ZipImageBundles.h"

void AddAssets(Services& services) {
    services.Add<LocalSounds, ISoundAssetsProvider, IAddressableAudioClipAssetProvider>();
    services.Add<AddressablesCatalogService>();
    services.Add<AssetsManager, IAssetsManager, IBucketAssetsProvider, IStartupStep>();
    services.Add<SpriteAssetProvider, IAddressableSpriteAssetProvider, ISpriteAssetProvider, IItemsAssetsProvider,
                 ISketchbookAssetsProvider>();
    services.Add<ImageFiles>();
    services.Add<ImageCacheService, IImageCacheService>();
    services.Add<ZipImageBundles, IZipImageBundleService>();
}
