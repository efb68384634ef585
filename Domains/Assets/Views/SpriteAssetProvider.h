#pragma once
#include "Domains/Assets/Views/AddressablesSpriteAssetProvider.h"
#include "Domains/Data/Assets/ISpriteAssetProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

// Finds the atlas of a picture in the list that the content build has written.
struct SpriteAtlasDatabase {
    // Returns nullopt if there is no such atlas, or more than one.
    static std::optional<SpriteMapping> GetSpriteMapping(const std::string& spriteName, std::string_view atlasPrefix);
};

// The pictures of things, departments and sketches.
class SpriteAssetProvider : public AddressablesSpriteAssetProvider,
                            public ISpriteAssetProvider,
                            public IItemsAssetsProvider,
                            public ISketchbookAssetsProvider {
public:
    void Start() override;

    void GetDepartmentIconSprite(ItemDepartmentType department, SpriteCallback callback,
                                 const std::string& extraDetails) override;
    Task<> PreloadAssetsForGridItems(std::vector<int32_t> itemIds, IItemsAssetsProvider::Progress progress) override;
    void GetItemIconSprite(const ItemConfig* item, SpriteCallback callback) override;
    void GetItemIconSprite(int32_t id, SpriteCallback callback) override;
    void LoadAddressableSketchSprite(const std::string& sketch, int32_t sketchId, SpriteCallback callback) override;

private:
    void OnSceneChange(SceneType sceneType);

    Inject<IItemsDataProvider> _itemsDataProvider;
};
