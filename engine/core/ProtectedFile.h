#pragma once
#include "engine/core/Files.h"

namespace engine {

// A file in the player's data folder that only this installation can read or change: enciphered with a key that is
// made on the first start and kept beside the files, for the user alone. May be used from any thread, but one file
// by one thread at a time.
class ProtectedFile {
public:
    explicit ProtectedFile(std::string_view name); // a plain name, no path
    bool Exists() const;
    void Write(std::string_view bytes) const; // throws a FileError; see WriteFile
    // As ReadLastGood: damaged bytes never reach `accept`.
    GoodCopy Read(const std::function<void(const std::string& bytes)>& accept) const;
    void Delete() const;

private:
    std::string _path;
};

} // namespace engine
