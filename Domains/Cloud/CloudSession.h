#pragma once
#include "platform/cloud/ICloud.h"

// Who this device is for the cloud. The file lies beside the saved game and outlives a reset of it: whoever loses the
// secret is a new player.
struct CloudAccount {
    std::string Secret, PlayerId;
    FIELDS(Secret, PlayerId)
};

// The cloud with this player signed in. Once made it belongs to the cloud's thread.
class CloudSession {
public:
    explicit CloudSession(ICloud& cloud);
    ICloud* SignedIn(); // nullptr: nobody answers
    ICloud& Cloud() { return _cloud; }
    const std::string& PlayerId() const { return _account.PlayerId; } // of the last time; empty: there was none

private:
    ICloud& _cloud;
    CloudAccount _account;
    bool _isSignedIn = false;
};
