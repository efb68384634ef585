#include "engine/core/ProtectedFile.h"
#include "engine/core/Binary.h"
#include "engine/core/Files.h"

#include <mutex>
#include <sodium.h>

namespace engine {

// The file: four letters, a number used once, the enciphered and signed bytes.
static constexpr std::string_view mark = "PRO1";
static constexpr size_t head = mark.size() + crypto_secretbox_NONCEBYTES;

static auto Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
static auto Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

// A lost key would take all saves along, so there are always two whole copies.
static void KeepTwice(const std::filesystem::path& file, const std::string& key) {
    for (auto& copy : {file, std::filesystem::path(file) += ".previous"})
        if (ReadFile(copy) != key) WriteFile(file, key); // what was there becomes the previous one
}

static std::string Key() {
    static std::mutex turn;
    std::lock_guard mine(turn);
    if (sodium_init() < 0) throw FileError("no secure random numbers here");
    auto file = DataFolder() / "key";
    std::string key;
    bool there = ReadLastGood(file, [&](const std::string& bytes) {
        if (bytes.size() != crypto_secretbox_KEYBYTES) throw FormatError("not a key");
        key = bytes;
    });
    if (!there) {
        key.resize(crypto_secretbox_KEYBYTES);
        randombytes_buf(key.data(), key.size());
    }
    try {
        KeepTwice(file, key);
    } catch (const FileError&) {
        if (!there) throw; // one copy will do until the disk has room again
    }
    return key;
}

static std::string Seal(std::string_view bytes) {
    std::string sealed(head + crypto_secretbox_MACBYTES + bytes.size(), '\0');
    mark.copy(sealed.data(), mark.size());
    randombytes_buf(sealed.data() + mark.size(), crypto_secretbox_NONCEBYTES);
    crypto_secretbox_easy(Bytes(sealed) + head, Bytes(bytes), bytes.size(), Bytes(sealed) + mark.size(), Bytes(Key()));
    return sealed;
}

static std::string Unseal(const std::string& sealed) {
    if (sealed.empty()) throw FormatError("it is empty");
    if (!sealed.starts_with(mark)) throw FormatError("not a file of this game");
    if (sealed.size() < head + crypto_secretbox_MACBYTES) throw FormatError("it breaks off");
    std::string bytes(sealed.size() - head - crypto_secretbox_MACBYTES, '\0');
    auto text = std::string_view(sealed);
    if (crypto_secretbox_open_easy(Bytes(bytes), Bytes(text) + head, sealed.size() - head, Bytes(text) + mark.size(),
                                   Bytes(Key())) != 0)
        throw FormatError("damaged, or from another installation");
    return bytes;
}

ProtectedFile::ProtectedFile(std::string_view name) {
    if (name.empty() || name.starts_with('.') || name.find('/') != name.npos)
        throw FileError("not a file name: " + std::string(name));
    _path = DataFolder() / name;
}

bool ProtectedFile::Exists() const { return FileThere(_path); }
void ProtectedFile::Write(std::string_view bytes) const { WriteFile(_path, Seal(bytes)); }
bool ProtectedFile::Read(const std::function<void(const std::string&)>& accept) const {
    return ReadLastGood(_path, [&](const std::string& sealed) { accept(Unseal(sealed)); });
}
void ProtectedFile::Delete() const { DeleteFile(_path); }

} // namespace engine
