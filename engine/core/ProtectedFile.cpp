#include "engine/core/ProtectedFile.h"
#include "engine/core/Binary.h"

#include <mutex>
#include <sodium.h>

namespace engine {

// The file holds four letters, a number that is used only once, and the encrypted and signed bytes.
static constexpr std::string_view mark = "PRO1";
static constexpr size_t head = mark.size() + crypto_secretbox_NONCEBYTES;

static auto Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
static auto Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

// ---- the key. Without it, all saves would be lost, so there are always two whole copies.

static std::filesystem::path KeyFile(std::string_view ending = "") { return (DataFolder() / "key") += ending; }
static std::mutex keyTurn; // the functions below are called while it is locked

static std::string WithChecksum(const std::string& key) {
    std::string sum(crypto_generichash_BYTES, '\0');
    crypto_generichash(Bytes(sum), sum.size(), Bytes(std::string_view(key)), key.size(), nullptr, 0);
    return key + sum;
}

// Returns the keys that can be read. An older key has no checksum, so only opening a file proves that it is right.
static std::vector<std::string> Keys() {
    std::vector<std::string> keys;
    for (auto& copy : {KeyFile(), KeyFile(".previous")})
        ReadLastGood(copy, [&](const std::string& bytes) {
            auto key = bytes.substr(0, crypto_secretbox_KEYBYTES);
            if (key.size() != crypto_secretbox_KEYBYTES || (bytes != key && bytes != WithChecksum(key)))
                throw FormatError("not a key");
            keys.push_back(key);
        });
    return keys;
}

static void KeepTwice(const std::string& key) {
    auto whole = WithChecksum(key);
    for (auto& copy : {KeyFile(), KeyFile(".previous")})
        if (ReadFile(copy) != whole) WriteFile(KeyFile(), whole); // the old file becomes the previous copy
}

static void KeepProven(const std::string& key) {
    try {
        KeepTwice(key);
    } catch (const std::exception&) {} // one copy is enough until the disk has room again
}

static std::string KeyToSealWith() {
    std::lock_guard mine(keyTurn);
    if (sodium_init() < 0) throw FileError("no secure random numbers here");
    if (auto keys = Keys(); !keys.empty()) return keys.front();
    std::string key(crypto_secretbox_KEYBYTES, '\0');
    randombytes_buf(key.data(), key.size());
    KeepTwice(key);
    return key;
}

static std::string Seal(std::string_view bytes) {
    std::string sealed(head + crypto_secretbox_MACBYTES + bytes.size(), '\0');
    mark.copy(sealed.data(), mark.size());
    randombytes_buf(sealed.data() + mark.size(), crypto_secretbox_NONCEBYTES);
    crypto_secretbox_easy(Bytes(sealed) + head, Bytes(bytes), bytes.size(), Bytes(sealed) + mark.size(),
                          Bytes(KeyToSealWith()));
    return sealed;
}

static std::string Unseal(const std::string& sealed) {
    if (sealed.empty()) throw FormatError("it is empty");
    if (!sealed.starts_with(mark)) throw FormatError("not a file of this game");
    if (sealed.size() < head + crypto_secretbox_MACBYTES) throw FormatError("it breaks off");
    std::string bytes(sealed.size() - head - crypto_secretbox_MACBYTES, '\0');
    auto text = std::string_view(sealed);
    std::lock_guard mine(keyTurn);
    for (auto& key : Keys())
        if (crypto_secretbox_open_easy(Bytes(bytes), Bytes(text) + head, sealed.size() - head,
                                       Bytes(text) + mark.size(), Bytes(std::string_view(key))) == 0) {
            KeepProven(key);
            return bytes;
        }
    throw FormatError("damaged, or from another installation");
}

ProtectedFile::ProtectedFile(std::string_view name) {
    if (name.empty() || name.starts_with('.') || name.find('/') != name.npos)
        throw FileError("not a file name: " + std::string(name));
    _path = DataFolder() / name;
}

bool ProtectedFile::Exists() const { return FileThere(_path); }
void ProtectedFile::Write(std::string_view bytes) const { WriteFile(_path, Seal(bytes)); }
GoodCopy ProtectedFile::Read(const std::function<void(const std::string&)>& accept) const {
    return ReadLastGood(_path, [&](const std::string& sealed) { accept(Unseal(sealed)); });
}
void ProtectedFile::Delete() const { DeleteFile(_path); }

} // namespace engine
