#pragma once
#include "Domains/Data/Assets/ISpriteAssetProvider.h"

// For tests of views whose pictures don't matter.
struct UndrawnItems : IItemsAssetsProvider {
    Services Scope;
    UndrawnItems() { Scope.Offer<IItemsAssetsProvider>(*this); }
    Task<> PreloadAssetsForGridItems(std::vector<int32_t>, Progress) override { return {}; }
    void GetItemIconSprite(const ItemConfig*, SpriteCallback callback) override { callback(nullptr); }
    void GetItemIconSprite(int32_t, SpriteCallback callback) override { callback(nullptr); }
};
