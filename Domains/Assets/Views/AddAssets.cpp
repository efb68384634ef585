/*
 * Registers the asset services in the container it is given. Each call names the class first and
 * then the interfaces under which others can ask for it; a class without an interface is asked for
 * by its own type.
 */
#include "Domains/Assets/AssetsManager.h"
#include "Domains/Assets/SoundProviders.h"
#include "Domains/Assets/Strategies/AssetsDownloadStrategies.h"
#include "Domains/Assets/Views/ImageCacheService.h"
#include "Domains/Assets/Views/SpriteAssetProvider.h"
#include "Domains/Assets/ZipImageBundles.h"
#include "Domains/Data/Assets/AddressablePrefabAssetProvider.h"

void AddAssets(Services& services) {
    services.Add<MusicAssetsProvider, ISoundAssetsProvider>();
    services.Add<AddressableAudioClipAssetProvider, IAddressableAudioClipAssetProvider>();
    services.Add<AddressablePrefabAssetProvider>();
    services.Add<AddressablesCatalogService>();
    services.Add<AssetsManager, IAssetsManager, IBucketAssetsProvider, IStartupStep>();
    // The download strategies all go in under one interface, so they are told apart by their class
    // and not by the type that is asked for.
    services.Add<CommonAssetsDownloadStrategy, IAssetsDownloadStrategy>();
    services.Add<SketchbookAlbumAssetsDownloadStrategy, IAssetsDownloadStrategy>();
    services.Add<SketchbookCommonAssetsDownloadStrategy, IAssetsDownloadStrategy>();
    services.Add<ItemsAssetsDownloadStrategy, IAssetsDownloadStrategy>();
    services.Add<PopupsAssetsDownloadStrategy, IAssetsDownloadStrategy>();
    services.Add<DailyChallengeAssetsDownloadStrategy, IAssetsDownloadStrategy>();
    services.Add<CalendarAssetsDownloadStrategy, IAssetsDownloadStrategy>();
    services.Add<StoryAssetDownloadStrategy, IAssetsDownloadStrategy>();
    services.Add<SpinWheelAssetsDownloadStrategy, IAssetsDownloadStrategy>();
    // One registration carries four interfaces, so that users of sprites, items and sketchbooks
    // share one set of loaded atlases.
    services.Add<SpriteAssetProvider, IAddressableSpriteAssetProvider, ISpriteAssetProvider, IItemsAssetsProvider,
                 ISketchbookAssetsProvider>();
    // ImageCacheService has this injected by its class, so it needs no interface.
    services.Add<ImageFiles>();
    services.Add<ImageCacheService, IImageCacheService>();
    services.Add<ZipImageBundles, IZipImageBundleService, IStartupStep>();
}
