#pragma once
#include "engine/core/Files.h"

namespace engine {

// A file in the player's data folder that only this installation can read or change. It is encrypted with a key that is
// made at the first start and kept beside the files, readable only for the user. Any thread may use it, but only one
// thread at a time for each file.
class ProtectedFile {
public:
    explicit ProtectedFile(std::string_view name); // a plain name, no path
    bool Exists() const;
    void Write(std::string_view bytes) const; // throws a FileError; see WriteFile
    // Like ReadLastGood, but damaged bytes never reach `accept`.
    GoodCopy Read(const std::function<void(const std::string& bytes)>& accept) const;
    void Delete() const;

private:
    std::string _path;
};

} // namespace engine
