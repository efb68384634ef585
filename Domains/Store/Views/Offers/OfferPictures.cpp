#include "Domains/Store/Views/Offers/OfferPictures.h"
#include "Domains/Store/Offers/OfferService.h"

Task<bool> OfferPicture::Show(OfferType type, int32_t offerId) {
    auto path = BaseOfferService::Of(type).GetOfferAssetPath(offerId, _asset);
    CachedImage picture;
    if (!_isOptional || _images->TryGetCachedImage(path)) picture = co_await _images->GetOrFetchImageAsync(path);
    ClearTargetImage();
    SetSprite(picture.get());
    _held = picture;
    SetActive(bool(_held));
    co_return _held || _isOptional;
}

Task<bool> OfferPictures::Show(OfferType type, int32_t offerId) {
    std::vector<Task<bool>> loading;
    for (auto& picture : GetObject().All<OfferPicture>()) loading.push_back(picture->Show(type, offerId));
    bool isComplete = true;
    for (auto& picture : loading) isComplete &= co_await picture;
    co_return isComplete;
}

void OfferCountdown::Follow(int64_t endTimestamp) {
    _end = endTimestamp;
    _shownSeconds = -1;
    SetActive(_end > 0);
}

void OfferCountdown::Update(float) {
    if (_end <= 0) return;
    int seconds = int(std::ceil(TimeUtils::GetSecondsBetweenTimestampAndUtcNow(_end)));
    if (std::exchange(_shownSeconds, seconds) == seconds) return;
    _time->SetText(TimeUtils::FormatSecondsToTimeString(float(std::max(seconds, 0)), true));
    if (seconds <= 0) Ended();
}

COMPONENT(OfferPicture)
COMPONENT(OfferPictures)
COMPONENT(OfferCountdown)
