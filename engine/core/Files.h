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
// A file that is there but cannot be opened now: rights, or too many open files. It is not damaged.
struct FileLocked : FileError {
    using FileError::FileError;
};

// Where the player's files lie. The program sets the folder once at its start.
const std::filesystem::path& DataFolder();
void SetDataFolder(std::filesystem::path folder);
std::filesystem::path UserDataFolder(std::string_view program); // by the desktop's convention
// For this program alone, until it ends: two games would undo each other's saves. Throws a FileError when another one
// has it.
void ClaimDataFolder();

// Replaces a file so that at any moment a whole one lies on the disk: written aside, flushed, renamed. The file that
// was there stays as NAME.previous. Throws a FileError, and then the old file is untouched.
void WriteFile(const std::filesystem::path& path, std::string_view bytes);
std::optional<std::string> ReadFile(const std::filesystem::path& path); // nothing: there is no such file

enum GoodCopy { NoCopy, NewestCopy, PreviousCopy }; // the first one counts as false

// Offers the file and then its previous copy to `accept`, until one is taken without an exception. What is refused is
// renamed to NAME.unreadable-1, never overwritten. NoCopy: there is nothing (left) to read. Throws a FileLocked when a
// file is there and cannot be opened: to begin without it would be worse than not to begin.
GoodCopy ReadLastGood(const std::filesystem::path& path, const std::function<void(const std::string& bytes)>& accept);
bool FileThere(const std::filesystem::path& path);  // itself or its previous copy
void DeleteFile(const std::filesystem::path& path); // with its previous copy

// A large file as it lies in the system's memory: nothing is copied. Empty when it can't be read.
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
