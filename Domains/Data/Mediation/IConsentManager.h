#pragma once

// Whether the player agreed to ads. Nothing of theirs is loaded before.
class IConsentManager {
public:
    virtual ~IConsentManager() = default;
    Event<> OnConsentGathered;
    virtual bool CanRequestAds() const = 0;
    virtual bool DidConsent() const = 0;     // or didn't need to
    virtual Task<bool> GetUserConsent() = 0; // false: nobody could be asked
};
