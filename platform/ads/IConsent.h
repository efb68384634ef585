#pragma once
#include "engine/core/Record.h"

ENUM(ConsentStatus, Unknown, NotRequired, Required, Obtained)

struct ConsentFault {
    int Code = 0;
    std::string Message;
};

// Asks the player for consent to ads, where the law requires it, and remembers the answer. The callbacks may never be
// called.
class IConsent {
public:
    using Done = std::function<void(const std::optional<ConsentFault>&)>;

    virtual ~IConsent() = default;
    virtual void Update(Done done) = 0;
    virtual void ShowFormIfRequired(Done dismissed) = 0; // calls `dismissed` even if there is nothing to ask
    virtual void ShowForm(Done dismissed) = 0;           // asks again even if there is an answer
    virtual ConsentStatus Status() const = 0;            // unknown until the player has answered
    virtual bool CanRequestAds() const = 0;
};
