#pragma once
#include "platform/ads/LocalAds.h"
#include "platform/ads/LocalConsent.h"

// What the test provider of ads shows, and its question for consent.
class AdViews : public Service {
    void Start() override;
    Inject<LocalAds> _ads;
    Inject<LocalConsent> _consent;
};
