#pragma once
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Assets/IAssetsManager.h"

// Loads the pictures of a view that may arrive late, and fires an event when all are there. Every popup has one and
// stays hidden until then.
class AddressableLoadingTracker : public Component {
public:
    static Ref<AddressableLoadingTracker> Of(Object& view); // adds a tracker if there is none

    Event<> OnAllSpritesLoaded;
    Event<int, int> OnLoadingProgress; // carries the number of finished pictures and the number of all
    void StartTracking();              // tracks the pictures that this object and its children have now
    int TotalImagesCount() const { return int(_images.size()); }
    int CompletedImagesCount() const; // includes failed pictures
    bool IsAllLoaded() const { return CompletedImagesCount() == TotalImagesCount(); }

private:
    void OnImageLoaded(const Ref<AddressableUiImage>& image);
    void Report();

    std::vector<Ref<AddressableUiImage>> _images;
};

// For a view that opens a feature. It downloads the feature's pictures if they aren't on this device yet.
class AddressablePreloadingTrackerView : public Component {
protected:
    // Downloads them only once, however often it is called. Returns false if that takes too long.
    Task<bool> InvalidateFeatureAddressables(const std::string& featureAssetLabel);

private:
    Task<bool> Bring(std::string featureAssetLabel);

    Task<bool> _bringing;
    Inject<IAssetsManager> _assetsManager;
};
