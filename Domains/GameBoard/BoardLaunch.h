#pragma once
#include "Domains/Data/Configuration/IWardrobeConfiguration.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"

// Reports each visit to the board, and lets the features greet the player two seconds after the scene has opened.
class BoardLaunch : public Service {
public:
    void Start() override;
    void ShowAppLaunchSequence();

private:
    void ReportVisit(SceneType scene);
    void OnBoardSetup();
    void ConvertStorageItemsToGifts();

    Running _greetings;
    Inject<IPlayerDataLoader> _playerDataLoader;
    Inject<IPlayerSaveManager> _saveManager;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<IStorageDataProvider> _storageDataProvider;
    Inject<IWardrobeConfiguration> _wardrobeConfiguration;
    Inject<ICurrentEpisode> _currentEpisode;
};
