#pragma once
#include "engine/core/Record.h"

ENUM(ConsentStatus, Unknown, NotRequired, Required, Obtained)

struct ConsentFault {
    int Code = 0;
    std::string Message;
};

// Asks the player whether ads may be shown, where the law wants it, and remembers the answer. No call needs to come
// back.
class IConsent {
public:
    using Done = std::function<void(const std::optional<ConsentFault>&)>;

    virtual ~IConsent() = default;
    virtual void Update(Done done) = 0;
    virtual void ShowFormIfRequired(Done dismissed) = 0; // also when there is nothing to ask
    virtual void ShowForm(Done dismissed) = 0;           // he may change his mind
    virtual ConsentStatus Status() const = 0;            // unknown until he has answered
    virtual bool CanRequestAds() const = 0;
};
