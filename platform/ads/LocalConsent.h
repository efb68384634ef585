#pragma once
#include "engine/core/Event.h"
#include "platform/ads/IConsent.h"

// Keeps the answer in consent.json. Players who say no see no ads.
class LocalConsent : public Service, public IConsent {
public:
    void Update(Done done) override;
    void ShowFormIfRequired(Done dismissed) override { _answer.WasAsked ? dismissed({}) : ShowForm(dismissed); }
    void ShowForm(Done dismissed) override;
    ConsentStatus Status() const override { return _answer.Status; }
    bool CanRequestAds() const override { return _answer.Status == ConsentStatus::Obtained; }

    // A view shows the form and passes on the player's answer.
    Event<> Asking, Answered;
    bool IsAsking() const { return bool(_dismissed); }
    void Reply(bool agrees);
    void PutOff(); // closes the form without an answer

private:
    struct Answer {
        bool WasAsked = false;
        ConsentStatus Status = ConsentStatus::Unknown;
        FIELDS(WasAsked, Status)
    };
    Answer _answer;
    Done _dismissed; // set while the form is shown
};
