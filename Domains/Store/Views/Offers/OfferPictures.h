#pragma once
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Assets/IImageCacheService.h"
#include "Domains/Data/Offers/Configs/OfferConfigs.h"
#include "engine/scene/Widgets/Label.h"

// Shows a picture from one offer's bundle: "frame" is po_frame or pap_frame of that offer. The pixels stay in memory
// while the picture is shown.
class OfferPicture : public AddressableUiImage {
public:
    Task<bool> Show(OfferType type, int32_t offerId); // false: a picture that isn't optional is missing
    void Created() override { SetActive(false); }
    DESIGN(AddressableUiImage, _asset, _isOptional)

private:
    std::string _asset;
    bool _isOptional = false;
    CachedImage _held;
    Inject<IImageCacheService> _images;
};

// All offer pictures below this object.
class OfferPictures : public Component {
public:
    Task<bool> Show(OfferType type, int32_t offerId); // false: a picture that isn't optional is missing
};

// An offer's remaining time.
class OfferCountdown : public Component {
public:
    Event<> Ended;
    void Follow(int64_t endTimestamp); // 0: hidden
    void Update(float) override;
    DESIGN(Component, _time)

private:
    Ref<Label> _time;
    int64_t _end = 0;
    int _shownSeconds = -1;
};
