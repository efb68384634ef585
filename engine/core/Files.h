#pragma once
#include <filesystem>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

namespace engine {

struct FileError : std::runtime_error {
    using runtime_error::runtime_error;
};
// The file exists but can't be opened now, because of its rights or too many open files. It isn't damaged.
struct FileLocked : FileError {
    using FileError::FileError;
};

// The folder with the player's files. The program sets it once, when it starts.
const std::filesystem::path& DataFolder();
void SetDataFolder(std::filesystem::path folder);
// The folder that the desktop gives to programs for their data.
std::filesystem::path UserDataFolder(std::string_view program);
// Reserves the folder until this program ends, because two games would undo each other's saves. Throws a FileError if
// another game uses it.
void ClaimDataFolder();

// Replaces a file by writing a new one beside it, flushing and renaming it, so that there is a whole file on the disk
// at any moment. The old file stays as NAME.previous. If writing fails, throws a FileError and leaves the old file as
// it was.
void WriteFile(const std::filesystem::path& path, std::string_view bytes);
std::optional<std::string> ReadFile(const std::filesystem::path& path); // nullopt if there is no such file

enum GoodCopy { NoCopy, NewestCopy, PreviousCopy }; // the first one counts as false

// Passes the file and then its previous copy to `accept`, until a call succeeds. If `accept` throws, that copy is
// renamed to NAME.unreadable-1, never overwritten. Returns NoCopy if there is nothing left to read. Throws a FileLocked
// if a file exists but can't be opened: starting without the player's game would be worse than not starting.
GoodCopy ReadLastGood(const std::filesystem::path& path, const std::function<void(const std::string& bytes)>& accept);
bool FileThere(const std::filesystem::path& path);  // whether the file or its previous copy exists
void DeleteFile(const std::filesystem::path& path); // deletes the previous copy, too

// A large file, mapped into memory instead of copied. Empty if the file can't be read.
class MappedFile {
public:
    MappedFile() = default;
    explicit MappedFile(const std::filesystem::path& path);
    MappedFile(MappedFile&& other) noexcept : _bytes(std::exchange(other._bytes, {})) {}
    ~MappedFile();
    std::string_view Bytes() const { return _bytes; }

private:
    std::string_view _bytes;
};

} // namespace engine
