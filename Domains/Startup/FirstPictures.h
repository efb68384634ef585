#pragma once
#include "Domains/Data/Assets/IAddressableSpriteAssetProvider.h"
#include "Domains/Data/Assets/IAssetsManager.h"
#include "Domains/Data/Assets/ISpriteAssetProvider.h"
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Startup/IStartupStep.h"

// Loads the pictures that every scene needs while the splash is shown.
class CommonPictures : public Service, public IStartupStep {
public:
    StartupPhase Phase() const override { return StartupPhase::CommonUI; }
    Task<> Prepare(Progress progress) override {
        co_await _sprites->PreloadAtlasAsync(AssetPath::CommonUi, [progress](float part) { progress(part, {}); });
    }

private:
    Inject<IAddressableSpriteAssetProvider> _sprites;
};

// Loads the pictures of the things on the player's board.
class BoardPictures : public Service, public IStartupStep {
public:
    StartupPhase Phase() const override { return StartupPhase::GridItems; }
    Task<> Prepare(Progress progress) override {
        std::vector<int32_t> ids;
        for (auto& item : _gridDataProvider->GetItems()) ids.push_back(item->Id());
        co_await _itemsAssets->PreloadAssetsForGridItems(ids, [progress](float part) { progress(part, {}); });
    }

private:
    Inject<IItemsAssetsProvider> _itemsAssets;
    Inject<IGridDataProvider> _gridDataProvider;
};
