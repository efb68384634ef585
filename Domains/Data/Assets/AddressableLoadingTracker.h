#pragma once
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Assets/IAssetsManager.h"

// Loads the late pictures of a view and tells when all of them are there. Every popup has one, and is not seen before.
class AddressableLoadingTracker : public Component {
public:
    static Ref<AddressableLoadingTracker> Of(Object& view); // a new one when it has none

    Event<> OnAllSpritesLoaded;
    Event<int, int> OnLoadingProgress; // ended, all
    void StartTracking();              // what is here and below now
    int TotalImagesCount() const { return int(_images.size()); }
    int CompletedImagesCount() const; // those that didn't come are counted, too
    bool IsAllLoaded() const { return CompletedImagesCount() == TotalImagesCount(); }

private:
    void OnImageLoaded(const Ref<AddressableUiImage>& image);
    void Report();

    std::vector<Ref<AddressableUiImage>> _images;
};

// The way to a feature whose pictures may not be on this device yet: it brings them.
class AddressablePreloadingTrackerView : public Component {
protected:
    // Once, however often it is asked. False: they take too long.
    Task<bool> InvalidateFeatureAddressables(const std::string& featureAssetLabel);

private:
    Task<bool> Bring(std::string featureAssetLabel);

    Task<bool> _bringing;
    Inject<IAssetsManager> _assetsManager;
};
