#include "app/Services.h"
#include "Domains/Assets/LocalSounds.h"
#include "Domains/Cameras/Views/CameraService.h"
#include "Domains/Canvases/Views/CanvasService.h"
#include "Domains/Common/TweenManager.h"
#include "Domains/Common/VersionScriptableObject.h"
#include "Domains/Configuration/ConfigurationService.h"
#include "Domains/Configuration/LocalValues.h"
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/CrashlyticsLogHandler.h"
#include "Domains/Core/DefaultConfigurations.h"
#include "Domains/Core/ErrorMonitoringService.h"
#include "Domains/Core/LoggingService.h"
#include "Domains/Core/NTPTimeService.h"
#include "Domains/Core/TimerService.h"
#include "Domains/Currency/CurrencyDataProvider.h"
#include "Domains/Currency/UserBalanceService.h"
#include "Domains/Data/Core/ObjectPool.h"
#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Widgets/TMPTextChangeManager.h"
#include "Domains/GameBoard/BoardLaunch.h"
#include "Domains/GameBoard/GridController.h"
#include "Domains/GameBoard/Handlers/BoosterItemReleaseHandler.h"
#include "Domains/GameBoard/Handlers/CaseItemReleaseHandler.h"
#include "Domains/GameBoard/Handlers/ItemReleaseHandlers.h"
#include "Domains/GameBoard/Utils/CaseTimeHint.h"
#include "Domains/Input/InputService.h"
#include "Domains/Items/Gifts/GiftsDataProvider.h"
#include "Domains/Items/Gifts/ItemGiftsController.h"
#include "Domains/Items/GridDataProvider.h"
#include "Domains/Items/ItemsDataProvider.h"
#include "Domains/Items/ItemsRewardController.h"
#include "Domains/Items/ItemsService.h"
#include "Domains/Location/ViewContainerService.h"
#include "Domains/Location/ViewLockService.h"
#include "Domains/Location/ViewServices.h"
#include "Domains/Monitoring/DevicePerformanceService.h"
#include "Domains/Monitoring/Views/PerformanceDebugger.h"
#include "Domains/Player/LocalCloudSave.h"
#include "Domains/Player/PersistentDataManager.h"
#include "Domains/Player/PlayerDataManager.h"
#include "Domains/Player/PlayerSaveManager.h"
#include "Domains/Player/ProtectedSerializationService.h"
#include "Domains/Popups/LoadingScreenManager.h"
#include "Domains/Popups/PopupsResourcesConfiguration.h"
#include "Domains/Popups/Views/PopupManager.h"
#include "Domains/Popups/Views/PopupPrefabCache.h"
#include "Domains/Scene/SceneDataProvider.h"
#include "Domains/Sound/MonoAudioService.h"
#include "Domains/Sound/Views/ClickSounds.h"
#include "Domains/Store/ClosedStore.h"
#include "Domains/Tasks/TasksDataProvider.h"
#include "Domains/Tasks/TasksService.h"
#include "Domains/Tutorial/FtueDataProvider.h"
#include "Domains/Tutorial/FtueService.h"
#include "platform/crashes/LocalCrashReporter.h"
#include "platform/remote/LocalRemoteConfiguration.h"

static constexpr const char *Version = "1.0.0", *BuildNumber = "1";
static const std::vector<std::string> TimeServers; // a desktop keeps its own clock right

void AddServices(Services& services) {
    // Core: the log, the application's life and the time
    services.Add<DefaultConfigurations, ILogSettingsProvider>();
    services.Add<LoggingService, ILoggingService>();
    services.Add<LocalCrashReporter, ICrashReporter>();
    services.Add<CrashlyticsLogHandler, ILogMessageHandler>();
    services.Add<ErrorMonitoringService>();
    services.Add<DevicePerformanceService, IDevicePerformanceService>();
    services.Add<PerformanceDebugger, IPerformanceDebugger>();
    services.Add<ApplicationLifeCycleService, IApplicationLifeCycleService, IApplicationNotifications>();
    services.Add<TimerService, ITimerService, ITimerFactory>();
    services.Add<NTPTimeService, INTPTimeService, IUtcTimeProvider>(TimeServers);
    services.Add<ObjectPoolManager>();

    // Common: the version players read, movements by owner
    services.Add<VersionScriptableObject, IVersion>(Version, BuildNumber, BuildNumber);
    services.Add<TweenManager, ITweenManager>();
    services.Add<TMPTextChangeManager>();

    // Configuration: first of all features, the others read theirs after it
    services.Add<LocalRemoteConfiguration, IRemoteConfiguration>(ReadLocalValues);
    services.Add<ConfigurationService, IRemoteConfigLoader, IConfigurationService, IEnergyBarConfiguration,
                 IWardrobeConfiguration, IImageCacheConfiguration, IPopupsConfiguration, IFeatureFlag,
                 IMediationConfiguration, IRvMiniGameConfiguration>();

    // Scene
    services.Add<SceneDataProvider, ISceneDataProvider>();

    // Input
    services.Add<InputService, IInputService, IInputIdleTimer>();

    // Location: how views are found and locked
    services.Add<ViewContainerService, IViewContainerService, IViewContainerSubscriber>();
    services.Add<ViewTagService, IViewTagService, IViewsProvider<UiTagType, Ref<IViewContainer>>>();
    services.Add<ViewAnchorService, IViewAnchorService>();
    services.Add<ViewParticlesService, IViewParticlesService>();
    services.Add<ViewLockService, IViewLockService>();

    // Cameras and canvases
    services.Add<CameraService, ICameraService, ICameraServiceSubscription>();
    services.Add<CanvasService, ICanvasService, ICanvasServiceSubscription>();

    // Popups
    services.Add<PopupsResourcesConfiguration, IPopupsAssetsProvider>();
    services.Add<PopupPrefabCache>();
    services.Add<PopupManager, IPopupManager>();
    services.Add<LoadingScreenManager, ILoadingScreenManager>();

    // Sound
    services.Add<LocalSounds, ISoundAssetsProvider, IAddressableAudioClipAssetProvider>();
    services.Add<MusicManager>();
    services.Add<SfxManager>();
    services.Add<MonoAudioService>();
    services.Add<ClickSounds>();

    // Store
    services.Add<ClosedStore, IStoreDataProvider, INoAdsDataProvider, IMediationManager, IMediationBannerController>();

    // Currency: balances and the energy that comes back
    services.Add<CurrencyDataProvider, ICurrencyDataProvider, ICurrencyDataUpdater>();
    services.Add<UserBalanceService, IUserBalanceService, IBalanceUpdates, ISavedDataLoader<CurrencyBalanceData>>();

    // Tutorial: the first episodes
    services.Add<FtueDataProvider, IFtueDataProvider, ICaseSettings, IEpisodeProgression, IInitialBalanceProvider,
                 ISavedDataLoader<TutorialSaveData>>();
    services.Add<FtueService, IRemoteConfigLoader>();

    // Items: the catalogue, the board, gifts and rewards
    services.Add<ItemsDataProvider, IItemsDataProvider, IItemsDataSetter, IStorageDataProvider,
                 ISavedDataLoader<OneTimeFlags>, ISavedDataLoader<BoardSaveData>>();
    services.Add<GridDataProvider, IGridDataProvider, ISavedDataLoader<BoardSaveData>, ISavedDataUpdater>();
    services.Add<GiftsDataProvider, IGiftsDataProvider, ISavedDataLoader<GiftsSaveData>>();
    services.Add<ItemGiftsController, IItemsGiftsController>();
    services.Add<ItemsRewardController, IItemsRewardsController>();
    services.Add<ItemsService, IRemoteConfigLoader, IItemVisualConfigProvider>();

    // Tasks: the episodes
    services
        .Add<TasksDataProvider, ITasksDataProvider, ICurrentEpisode, INeededItems, ISavedDataLoader<TasksSaveData>>();
    services
        .Add<TasksService, IRemoteConfigLoader, ITasksService, ITaskControllerFactory, ISavedDataLoader<GameState>>();

    // Board: touches, and what each kind of item does with them
    services.Add<GridItemReleaseHandler, IGridItemStrategy>();
    services.Add<BoosterItemReleaseHandler, IGridItemStrategy>();
    services.Add<CaseItemReleaseHandler, IGridItemStrategy>();
    services.Add<GoodyBagItemReleaseHandler, IGridItemStrategy>();
    services.Add<CurrencyItemReleaseHandler, IGridItemStrategy>();
    services.Add<GiftPackItemReleaseHandler, IGridItemStrategy>();
    services.Add<GridController, IGridController, IGridCurrencyItemCollector, ISavedDataLoader<BoardSaveData>>();
    services.Add<CaseTimeHint>();
    services.Add<BoardLaunch>();

    // Player: the saved state
    services.Add<ProtectedSerializationService, IAsyncSerializationService>();
    services.Add<PersistentDataManager, IPersistentDataManager>();
    services.Add<LocalCloudSave, ICloudSaveService>();
    services.Add<PlayerSaveManager, IPlayerSaveManager>();
    services.Add<PlayerDataManager, IPlayerDataLoader, IPlayerDataManager, IPlayerIdentify, IPlayerStateSaver,
                 IPlayerBehavior, IOneTimeBool>(Version);
}
