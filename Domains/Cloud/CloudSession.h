#pragma once
#include "platform/cloud/ICloud.h"

// The account of this device in the cloud. Its file stays when the game is reset, because without the secret the cloud
// sees a new player.
struct CloudAccount {
    std::string Secret, PlayerId;
    FIELDS(Secret, PlayerId)
};

// The cloud with this player signed in. Use it only on the cloud's thread.
class CloudSession {
public:
    explicit CloudSession(ICloud& cloud);
    ICloud* SignedIn(); // null if the cloud doesn't answer, or if there is no account yet
    ICloud& Cloud() { return _cloud; }
    const std::string& PlayerId() const { return _account.PlayerId; } // from the last sign-in; empty: there was none

private:
    // If the account's file can't be read or written now, each sign-in tries again. The player mustn't sign in with a
    // secret that isn't in the file: the next start would have another one, and the cloud would see a new player.
    bool HasAccount();
    ICloud& _cloud;
    CloudAccount _account;
    bool _isSignedIn = false;
};
