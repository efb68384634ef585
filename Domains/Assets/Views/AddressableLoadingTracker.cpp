/*
 * Follows the loading of an object's images, and lets a view wait for them once its assets are
 * downloaded. StartTracking collects the images, starts those not asked yet and listens to the
 * completion event that the images share. Each completion of a tracked image leads to Report,
 * which passes on the progress and stops listening when all are done.
 */
#include "Domains/Data/Assets/AddressableLoadingTracker.h"
#include "engine/core/Log.h"

Ref<AddressableLoadingTracker> AddressableLoadingTracker::Of(Object& view) {
    auto tracker = view.Get<AddressableLoadingTracker>();
    return tracker ? tracker : view.Add<AddressableLoadingTracker>();
}

void AddressableLoadingTracker::StartTracking() {
    // Without this, a second start would leave two listeners and report each completion twice.
    Unlisten(AddressableUiImage::OnSpriteLoadCompleted);
    _images = GetObject().All<AddressableUiImage>();
    std::erase_if(_images, [](auto& image) { return !image->Preload() && !image->IsLoading(); });
    // The loads begin before the listener is added, so one that completes at once causes no report
    // halfway through the loop. The Report at the end counts it.
    for (auto& image : _images)
        if (!image->WasAsked()) image->LoadReferencedSprite().Forget();
    Listen(AddressableUiImage::OnSpriteLoadCompleted,
           [this](const Ref<AddressableUiImage>& image, bool) { OnImageLoaded(image); });
    Report();
}

int AddressableLoadingTracker::CompletedImagesCount() const {
    // An image that is gone counts as completed, or the total could never be reached: of 5 images
    // with 1 gone and 2 loading, 3 are complete.
    return int(std::ranges::count_if(_images, [](auto& image) { return !image || !image->IsLoading(); }));
}

void AddressableLoadingTracker::OnImageLoaded(const Ref<AddressableUiImage>& image) {
    if (std::ranges::count(_images, image)) Report();
}

void AddressableLoadingTracker::Report() {
    OnLoadingProgress(CompletedImagesCount(), TotalImagesCount());
    if (!IsAllLoaded()) return;
    Unlisten(AddressableUiImage::OnSpriteLoadCompleted);
    OnAllSpritesLoaded();
}

COMPONENT(AddressableLoadingTracker)

Task<bool> AddressablePreloadingTrackerView::InvalidateFeatureAddressables(const std::string& featureAssetLabel) {
    // The task is kept, so later calls wait for the same work instead of starting it again.
    if (!_bringing.State()) _bringing = Bring(featureAssetLabel);
    return _bringing;
}

Task<bool> AddressablePreloadingTrackerView::Bring(std::string featureAssetLabel) {
    static constexpr float LongestWait = 20; // seconds
    if (!_assetsManager->IsAssetDownloaded(featureAssetLabel))
        co_await _assetsManager->DownloadAssetsAsync({featureAssetLabel}, {});
    auto tracker = AddressableLoadingTracker::Of(GetObject());
    tracker->StartTracking();
    // Running out of time ends only the wait and gives false; the images go on loading.
    bool isLoaded = co_await Until([tracker] { return tracker->IsAllLoaded(); }, GameSeconds(LongestWait));
    if (!isLoaded)
        LogError("Addressable preloading timed out for feature: " + featureAssetLabel,
                 "AddressablePreloadingTrackerView");
    co_return isLoaded;
}
