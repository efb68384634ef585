#include "platform/cloud/LocalCloud.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/ProtectedFile.h"

#include <sodium.h>

// Not encrypted, like the account, because it must be readable without the key of the saved games.
static std::filesystem::path File() { return DataFolder() / "cloud-copy"; }
static ProtectedFile SealedFile() { return ProtectedFile("cloud"); } // older versions of the game used it

bool LocalCloud::SignIn(const std::string& secret) {
    static constexpr std::string_view letters = "0123456789ABCDEFGHJKMNPQRSTVWXYZ"; // without I, L, O and U
    unsigned char bytes[16];
    crypto_generichash(bytes, sizeof bytes, reinterpret_cast<const unsigned char*>(secret.data()), secret.size(),
                       nullptr, 0);
    _player.clear();
    for (size_t i = 0; i < 12; ++i) {
        if (i && i % 4 == 0) _player += '-';
        _player += letters[bytes[i] % letters.size()];
    }
    return true;
}

ICloud::Answer LocalCloud::Load(Texts& documents) {
    auto accept = [&](const std::string& bytes) { documents = FromBytes<Texts>(bytes); };
    if (FileThere(File())) return ReadLastGood(File(), accept) ? Answer::Done : Answer::Failed;
    if (SealedFile().Exists()) return SealedFile().Read(accept) ? Answer::Done : Answer::Failed;
    return Answer::None;
}

ICloud::Answer LocalCloud::Save(const Texts& changed) {
    Texts documents;
    if (Load(documents) == Answer::Failed) return Answer::Failed;
    for (auto& [name, text] : changed) documents[name] = text;
    try {
        WriteFile(File(), ToBytes(documents));
        SealedFile().Delete();
        return Answer::Done;
    } catch (const FileError& fault) {
        LogWarning(fault.what(), "LocalCloud");
        return Answer::Failed;
    }
}

ICloud::Answer LocalCloud::Delete() {
    DeleteFile(File());
    SealedFile().Delete();
    return Answer::Done;
}
