#pragma once
#include "Domains/Data/Assets/SpriteReference.h"
#include "Domains/Data/Items/ItemEnums.h"

struct ItemConfig;

// Pictures by what they show. Callbacks are called exactly once, with none when nobody drew it. Things and departments
// come with the game: theirs are called at once.
class ISpriteAssetProvider {
public:
    virtual ~ISpriteAssetProvider() = default;
    virtual void GetDepartmentIconSprite(ItemDepartmentType department, SpriteCallback callback,
                                         const std::string& extraDetails = {}) = 0;
};

class IItemsAssetsProvider {
public:
    using Progress = std::function<void(float part)>; // from 0 to 1, and 1 at the end in any case

    virtual ~IItemsAssetsProvider() = default;
    virtual Task<> PreloadAssetsForGridItems(std::vector<int32_t> itemIds, Progress progressReporter) = 0;
    virtual void GetItemIconSprite(const ItemConfig* item, SpriteCallback callback) = 0;
    virtual void GetItemIconSprite(int32_t id, SpriteCallback callback) = 0;
};

class ISketchbookAssetsProvider {
public:
    virtual ~ISketchbookAssetsProvider() = default;
    // The sketch itself by its id, or one of its outfits by the version.
    virtual void LoadAddressableSketchSprite(const std::string& sketch, int32_t sketchId, SpriteCallback callback) = 0;
};
