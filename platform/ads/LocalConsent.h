#pragma once
#include "engine/core/Event.h"
#include "platform/ads/IConsent.h"

// Keeps the answer in consent.json. Who says no sees no ads.
class LocalConsent : public Service, public IConsent {
public:
    void Update(Done done) override;
    void ShowFormIfRequired(Done dismissed) override { _answer.WasAsked ? dismissed({}) : ShowForm(dismissed); }
    void ShowForm(Done dismissed) override;
    ConsentStatus Status() const override { return _answer.Status; }
    bool CanRequestAds() const override { return _answer.Status == ConsentStatus::Obtained; }

    // Whoever shows the form answers for the player.
    Event<> Asking, Answered;
    bool IsAsking() const { return bool(_dismissed); }
    void Reply(bool agrees);
    void PutOff(); // the form went without an answer

private:
    struct Answer {
        bool WasAsked = false;
        ConsentStatus Status = ConsentStatus::Unknown;
        FIELDS(WasAsked, Status)
    };
    Answer _answer;
    Done _dismissed; // while the form is shown
};
