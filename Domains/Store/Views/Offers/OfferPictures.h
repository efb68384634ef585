#pragma once
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Assets/IImageCacheService.h"
#include "Domains/Data/Offers/Configs/OfferConfigs.h"
#include "engine/scene/Widgets/Label.h"

// Shows a picture that belongs to one offer and came in its bundle: "frame" is po_frame or pap_frame of that offer. It
// holds the pixels as long as it shows them, whoever else does.
class OfferPicture : public AddressableUiImage {
public:
    Task<bool> Show(OfferType type, int32_t offerId); // false: it is not here, and there is no showing without it
    void Created() override { SetActive(false); }
    DESIGN(AddressableUiImage, _asset, _isOptional)

private:
    std::string _asset;
    bool _isOptional = false;
    CachedImage _held;
    Inject<IImageCacheService> _images;
};

// All of them below this object.
class OfferPictures : public Component {
public:
    Task<bool> Show(OfferType type, int32_t offerId); // false: a needed one is missing
};

// The time that an offer has left.
class OfferCountdown : public Component {
public:
    Event<> Ended;
    void Follow(int64_t endTimestamp); // 0: it shows nothing
    void Update(float) override;
    DESIGN(Component, _time)

private:
    Ref<Label> _time;
    int64_t _end = 0;
    int _shownSeconds = -1;
};
