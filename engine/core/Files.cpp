#include "engine/core/Files.h"
#include "engine/core/Log.h"

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

using std::filesystem::path;

static path WithEnding(const path& file, std::string_view ending) { return path(file) += ending; }

// ---- the player's folder

path UserDataFolder(std::string_view program) {
    if (auto data = std::getenv("XDG_DATA_HOME"); data && *data == '/') return path(data) / program;
    auto home = std::getenv("HOME");
    return path(home ? home : "/tmp") / ".local/share" / program;
}

static path& Folder() {
    static path folder = UserDataFolder(program_invocation_short_name);
    return folder;
}
const path& DataFolder() { return Folder(); }
void SetDataFolder(path folder) { Folder() = std::move(folder); }

// ---- reading and writing

template <class Error = FileError> [[noreturn]] static void Fail(const char* action, const path& file) {
    int reason = errno;
    throw Error(std::string("cannot ") + action + " " + file.string() + ": " + std::strerror(reason));
}

namespace {
struct OpenFile {
    int Handle;
    ~OpenFile() {
        if (Handle >= 0) close(Handle);
    }
};
} // namespace

static void MakeFolder(const path& folder) {
    if (folder.empty() || mkdir(folder.c_str(), 0700) == 0 || errno == EEXIST) return;
    if (errno != ENOENT) Fail("make", folder);
    MakeFolder(folder.parent_path());
    if (mkdir(folder.c_str(), 0700) != 0 && errno != EEXIST) Fail("make", folder);
}

void ClaimDataFolder() {
    MakeFolder(DataFolder());
    // Never closed: the lock lasts as long as the folder is open.
    int folder = ::open(DataFolder().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) Fail("open", DataFolder());
    if (flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw FileError("another game is running with the data in " + DataFolder().string());
}

static void WriteFlushed(const path& file, std::string_view bytes) {
    OpenFile open{::open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)};
    if (open.Handle < 0) Fail("write", file);
    while (!bytes.empty()) {
        auto written = write(open.Handle, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) Fail("write", file);
        bytes.remove_prefix(size_t(written));
    }
    if (fsync(open.Handle) != 0) Fail("flush", file);
}

static void FlushFolder(const path& folder) {
    OpenFile open{::open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)};
    if (open.Handle >= 0) fsync(open.Handle);
}

void WriteFile(const path& file, std::string_view bytes) {
    MakeFolder(file.parent_path());
    auto aside = WithEnding(file, ".new"), previous = WithEnding(file, ".previous");
    try {
        WriteFlushed(aside, bytes);
    } catch (const FileError&) {
        unlink(aside.c_str());
        throw;
    }
    // Between the two renames, only the previous copy exists. That's why readers look for both.
    bool replaces = rename(file.c_str(), previous.c_str()) == 0;
    if (rename(aside.c_str(), file.c_str()) != 0) {
        int reason = errno;
        if (replaces) rename(previous.c_str(), file.c_str());
        errno = reason;
        Fail("replace", file);
    }
    FlushFolder(file.parent_path());
}

std::optional<std::string> ReadFile(const path& file) {
    OpenFile open{::open(file.c_str(), O_RDONLY | O_CLOEXEC)};
    if (open.Handle < 0 && (errno == ENOENT || errno == ENOTDIR)) return {};
    if (open.Handle < 0) Fail<FileLocked>("open", file);
    struct stat facts{};
    fstat(open.Handle, &facts);
    std::string bytes(size_t(facts.st_size), '\0');
    size_t have = 0;
    while (have < bytes.size()) {
        auto got = read(open.Handle, bytes.data() + have, bytes.size() - have);
        if (got < 0 && errno == EINTR) continue;
        if (got < 0) Fail("read", file);
        if (got == 0) break;
        have += size_t(got);
    }
    bytes.resize(have);
    return bytes;
}

// ---- the last good copy

static std::string SetAside(const path& file) { // returns the new name, or the reason for a failure, for the log
    std::error_code unknown;
    int number = 1;
    auto name = [&] { return WithEnding(file, ".unreadable-" + std::to_string(number)); };
    while (std::filesystem::exists(name(), unknown)) ++number;
    if (rename(file.c_str(), name().c_str()) != 0) return std::string("not set aside: ") + std::strerror(errno);
    return "kept as " + name().filename().string();
}

GoodCopy ReadLastGood(const path& file, const std::function<void(const std::string&)>& accept) {
    for (auto& copy : {file, WithEnding(file, ".previous")}) {
        try {
            auto bytes = ReadFile(copy);
            if (!bytes) continue;
            accept(*bytes);
            if (copy == file) return NewestCopy;
            LogWarning("using the previous copy of " + file.string(), "Files");
            return PreviousCopy;
        } catch (const FileLocked&) { throw; } catch (const std::exception& fault) {
            LogError(copy.string() + " is unreadable (" + fault.what() + "), " + SetAside(copy), "Files");
        }
    }
    return NoCopy;
}

bool FileThere(const path& file) {
    auto there = [](const path& name) { // true for a broken link, too
        struct stat facts{};
        return lstat(name.c_str(), &facts) == 0;
    };
    return there(file) || there(WithEnding(file, ".previous"));
}

void DeleteFile(const path& file) {
    for (auto& copy : {file, WithEnding(file, ".previous"), WithEnding(file, ".new")})
        if (unlink(copy.c_str()) != 0 && errno != ENOENT) Fail("delete", copy);
}

MappedFile::MappedFile(const path& file) {
    OpenFile open{::open(file.c_str(), O_RDONLY | O_CLOEXEC)};
    struct stat about;
    if (open.Handle < 0 || fstat(open.Handle, &about) != 0 || about.st_size == 0) return;
    size_t size = size_t(about.st_size);
    void* start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE | MAP_POPULATE, open.Handle, 0);
    if (start != MAP_FAILED) _bytes = {static_cast<const char*>(start), size};
}

MappedFile::~MappedFile() {
    if (!_bytes.empty()) munmap(const_cast<char*>(_bytes.data()), _bytes.size());
}

} // namespace engine
