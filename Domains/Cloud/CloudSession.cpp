/*
 * Signs the player in to the cloud with a secret that is kept in a file of this device. The
 * constructor already tries to load or make the account, and SignedIn catches up on whatever
 * failed before. After one successful sign-in the session counts as signed in for as long as it
 * exists.
 */
#include "Domains/Cloud/CloudSession.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

#include <sodium.h>

static std::filesystem::path File() { return DataFolder() / "account"; }

static std::string NewSecret() {
    // Only a negative result is a failure: sodium returns 1 if it was initialized before.
    if (sodium_init() < 0) throw FileError("This system offers no secure random numbers");
    unsigned char bytes[32];
    // Two hex digits for each of the 32 bytes and a closing zero make 65 characters.
    char text[2 * sizeof bytes + 1];
    randombytes_buf(bytes, sizeof bytes);
    return sodium_bin2hex(text, sizeof text, bytes, sizeof bytes);
}

// The secret is plain text that only the user can read, like the key of the saved game. It must work without other
// files.
static CloudAccount ReadOrMake() {
    CloudAccount account;
    ReadLastGood(File(), [&](const std::string& text) {
        auto saved = FromSavedJson<CloudAccount>(text);
        if (saved.Secret.empty()) throw FormatError("the account has no secret");
        account = std::move(saved);
    });
    if (!account.Secret.empty()) return account;
    account.Secret = NewSecret();
    // If this throws, the caller gets no account, and the new secret is dropped with it.
    WriteFile(File(), ToJson(account));
    return account;
}

// Turns only a FileError into false; other exceptions pass through.
static bool Succeeds(const std::function<void()>& work) {
    try {
        work();
        return true;
    } catch (const FileError& fault) {
        LogWarning(fault.what(), "CloudSession");
        return false;
    }
}

CloudSession::CloudSession(ICloud& cloud) : _cloud(cloud) { HasAccount(); }

bool CloudSession::HasAccount() {
    return !_account.Secret.empty() || Succeeds([this] { _account = ReadOrMake(); });
}

ICloud* CloudSession::SignedIn() {
    if (_isSignedIn) return &_cloud;
    if (!HasAccount() || !_cloud.SignIn(_account.Secret)) return nullptr;
    _isSignedIn = true;
    if (auto id = _cloud.PlayerId(); id != _account.PlayerId) {
        _account.PlayerId = id;
        Succeeds([this] { WriteFile(File(), ToJson(_account)); }); // otherwise, the next start writes it
    }
    return &_cloud;
}
