#pragma once

// Whether the player agreed to ads. No ad is loaded before that.
class IConsentManager {
public:
    virtual ~IConsentManager() = default;
    Event<> OnConsentGathered;
    virtual bool CanRequestAds() const = 0;
    virtual bool DidConsent() const = 0;     // true also where the law doesn't require an answer
    virtual bool DidRefuse() const = 0;      // false until the player has answered
    virtual Task<bool> GetUserConsent() = 0; // false if the player couldn't be asked
};
