#pragma once

// The labels of content/labels.txt. All pictures of a label are downloaded together. Code that loads pictures calls a
// label an atlas.
struct AssetPath {
    static constexpr const char *Common = "Common", *Items = "Items", *Popups = "Popups", *Story = "Story",
                                *SketchbookUI = "SketchbookUI", *Calendar = "Calendar", *SpinWheel = "SpinWheel",
                                *DailyChallenge = "DailyChallenge", *CommonUi = "CommonUi",
                                *ItemsSpriteAtlas = "ItemsIcons", *DepartmentIconsAtlas = "DepartmentIcons",
                                *Sketchbook = "Sketchbook", *SketchAlbumGroupBaseName = "SketchbookAlbum_";
    static std::string SketchbookAlbum(int32_t id) { return SketchAlbumGroupBaseName + std::to_string(id); }
};

// Downloads content that isn't on this device. On a desktop, all content is installed with the game.
class IAssetsManager {
public:
    using Progress = std::function<void(float part)>; // from 0 to 1, even if something fails

    virtual ~IAssetsManager() = default;
    virtual bool IsAssetDownloaded(const std::string& label) const = 0;
    // Returns false if a download failed. Missing pictures are requested again when they are shown.
    virtual Task<bool> DownloadAssetsAsync(std::vector<std::string> labels, Progress progress) = 0;
    virtual void ClearAddressablesCache() = 0; // deletes content that no version of the game uses any more
};
