#include "Domains/Cloud/CloudSession.h"
#include "engine/core/Files.h"

#include <sodium.h>

static std::filesystem::path File() { return DataFolder() / "account"; }

static std::string NewSecret() {
    if (sodium_init() < 0) throw FileError("This system offers no secure random numbers");
    unsigned char bytes[32];
    char text[2 * sizeof bytes + 1];
    randombytes_buf(bytes, sizeof bytes);
    return sodium_bin2hex(text, sizeof text, bytes, sizeof bytes);
}

// The secret is plain text that only the user can read, like the key of the saved game. It must work without other
// files.
CloudSession::CloudSession(ICloud& cloud) : _cloud(cloud) {
    ReadLastGood(File(), [&](const std::string& text) {
        auto account = FromSavedJson<CloudAccount>(text);
        if (account.Secret.empty()) throw FormatError("the account has no secret");
        _account = std::move(account);
    });
    if (!_account.Secret.empty()) return;
    _account.Secret = NewSecret();
    WriteFile(File(), ToJson(_account));
}

ICloud* CloudSession::SignedIn() {
    if (_isSignedIn) return &_cloud;
    if (!_cloud.SignIn(_account.Secret)) return nullptr;
    _isSignedIn = true;
    if (auto id = _cloud.PlayerId(); id != _account.PlayerId) {
        _account.PlayerId = id;
        WriteFile(File(), ToJson(_account));
    }
    return &_cloud;
}
