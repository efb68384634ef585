#pragma once
#include "engine/core/Record.h"

ENUM(ConsentStatus, Unknown, NotRequired, Required, Obtained)

struct ConsentFault {
    int Code = 0;
    std::string Message;
};

// Asks the player whether ads may be shown, where the law wants it, and remembers the answer. Both calls may never come
// back.
class IConsent {
public:
    using Done = std::function<void(const std::optional<ConsentFault>&)>;

    virtual ~IConsent() = default;
    virtual void Update(Done done) = 0;
    virtual void ShowFormIfRequired(Done dismissed) = 0; // also when there is nothing to ask
    virtual ConsentStatus Status() const = 0;
    virtual bool CanRequestAds() const = 0;
};
