#pragma once
#include "Domains/Data/Assets/SpriteReference.h"
#include "Domains/Data/Items/ItemEnums.h"

struct ItemConfig;

// Finds the pictures of things, departments and sketches. Callbacks are called exactly once, with null if there is no
// such picture. For things and departments they are called immediately, because these pictures are part of the game.
class ISpriteAssetProvider {
public:
    virtual ~ISpriteAssetProvider() = default;
    virtual void GetDepartmentIconSprite(ItemDepartmentType department, SpriteCallback callback,
                                         const std::string& extraDetails = {}) = 0;
};

class IItemsAssetsProvider {
public:
    using Progress = std::function<void(float part)>; // from 0 to 1, even if something fails

    virtual ~IItemsAssetsProvider() = default;
    virtual Task<> PreloadAssetsForGridItems(std::vector<int32_t> itemIds, Progress progressReporter) = 0;
    virtual void GetItemIconSprite(const ItemConfig* item, SpriteCallback callback) = 0;
    virtual void GetItemIconSprite(int32_t id, SpriteCallback callback) = 0;
};

class ISketchbookAssetsProvider {
public:
    virtual ~ISketchbookAssetsProvider() = default;
    // `sketch` is the ID of a sketch, or the version of one of its outfits.
    virtual void LoadAddressableSketchSprite(const std::string& sketch, int32_t sketchId, SpriteCallback callback) = 0;
};
