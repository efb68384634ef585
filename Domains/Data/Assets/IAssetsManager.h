#pragma once

// What of the content is fetched together, as content/labels.txt says. To whoever asks for pictures it is an atlas.
struct AssetPath {
    static constexpr const char *Common = "Common", *Items = "Items", *Popups = "Popups", *Story = "Story",
                                *SketchbookUI = "SketchbookUI", *Calendar = "Calendar", *SpinWheel = "SpinWheel",
                                *DailyChallenge = "DailyChallenge", *CommonUi = "CommonUi",
                                *ItemsSpriteAtlas = "ItemsIcons", *DepartmentIconsAtlas = "DepartmentIcons",
                                *Sketchbook = "Sketchbook", *SketchAlbumGroupBaseName = "SketchbookAlbum_";
    static std::string SketchbookAlbum(int32_t id) { return SketchAlbumGroupBaseName + std::to_string(id); }
};

// Brings content that is not on this device. What is installed is always there, and so is everything on a desktop.
class IAssetsManager {
public:
    using Progress = std::function<void(float part)>; // from 0 to 1, and 1 at the end in any case

    virtual ~IAssetsManager() = default;
    virtual bool IsAssetDownloaded(const std::string& label) const = 0;
    // False: some of it did not come. Its pictures are asked for again when they are shown.
    virtual Task<bool> DownloadAssetsAsync(std::vector<std::string> labels, Progress progress) = 0;
    virtual void ClearAddressablesCache() = 0; // of what no version needs any more
};
