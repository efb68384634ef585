#pragma once
#include "platform/ads/LocalAds.h"
#include "platform/ads/LocalConsent.h"

// Shows the ads of our own provider, and the question asking for consent.
class AdViews : public Service {
    void Start() override;
    Inject<LocalAds> _ads;
    Inject<LocalConsent> _consent;
};
