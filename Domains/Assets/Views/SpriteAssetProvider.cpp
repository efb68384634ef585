/*
 * Finds the pictures of items, departments and sketches, and preloads the pages that a set of
 * items needs. Item icons are looked up and passed to the callback at once, while department icons
 * and sketches go through the atlas requests. Start listens for scene changes, some of which
 * release the loaded atlases.
 */
#include "Domains/Assets/Views/SpriteAssetProvider.h"
#include "Domains/Assets/Views/SpriteLoads.h"
#include "Domains/Data/Assets/IAssetsManager.h"
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Scene/SceneEvent.h"
#include "Domains/Data/Widgets/ItemDisplays.h"

std::optional<SpriteMapping> SpriteAtlasDatabase::GetSpriteMapping(const std::string& spriteName,
                                                                   std::string_view atlasPrefix) {
    auto* picture = FindPicture(spriteName);
    if (!picture) return {};
    auto atlases = LabelsOf(*picture);
    std::erase_if(atlases, [&](auto& name) { return !name.starts_with(atlasPrefix); });
    // The atlas must be the only one with this prefix. Of the labels "a_1" and "b_1", the prefix
    // "a_" selects "a_1"; with "a_1" and "a_2" there is no clear choice and so no mapping.
    return atlases.size() == 1 ? std::optional(SpriteMapping{spriteName, atlases.front()}) : std::nullopt;
}

void SpriteAssetProvider::Start() {
    SceneObserver::AddListener<SceneEvent::LoadScene>(this, &SpriteAssetProvider::OnSceneChange);
}

void SpriteAssetProvider::OnSceneChange(SceneType sceneType) {
    // Other scenes keep the atlases that are loaded.
    if (sceneType == SceneType::LobbyScene || sceneType == SceneType::BoardScene) ReleaseAllAtlases();
}

void SpriteAssetProvider::GetDepartmentIconSprite(ItemDepartmentType department, SpriteCallback callback,
                                                  const std::string& extraDetails) {
    auto* setting = _itemsDataProvider->GetDepartmentSetting(department);
    if (!setting) return callback(nullptr);
    // An icon "7" with the details "_big" gives "department_7_big". This atlas is a critical one,
    // so the callback runs at once.
    LoadAddressableAtlasSpriteByName(AssetPath::DepartmentIconsAtlas,
                                     "department_" + setting->DepartmentIcon + extraDetails, std::move(callback));
}

void SpriteAssetProvider::GetItemIconSprite(const ItemConfig* item, SpriteCallback callback) {
    // A null item still gets its callback, with null.
    callback(item ? ItemPicture(item->ID) : nullptr);
}

void SpriteAssetProvider::GetItemIconSprite(int32_t id, SpriteCallback callback) { callback(ItemPicture(id)); }

void SpriteAssetProvider::LoadAddressableSketchSprite(const std::string& sketch, int32_t, SpriteCallback callback) {
    auto mapping = SpriteAtlasDatabase::GetSpriteMapping(sketch, AssetPath::SketchAlbumGroupBaseName);
    // A sketch without a mapping ends in a callback with null.
    LoadAddressableAtlasSpriteByMap(mapping, std::move(callback));
}

Task<> SpriteAssetProvider::PreloadAssetsForGridItems(std::vector<int32_t> itemIds,
                                                      IItemsAssetsProvider::Progress progress) {
    // A set, because items share pages: ten items on two pages need two loads. Items without a
    // picture are left out.
    std::set<PageId> pages;
    for (auto id : itemIds)
        if (auto* picture = ItemPicture(id)) pages.insert(picture->Page);
    co_await LoadPages(std::move(pages), progress);
    // Sent whatever LoadPages returned, so the progress also ends at 1 when there was nothing to
    // load.
    if (progress) progress(1);
}
