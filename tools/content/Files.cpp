/*
 * Reads and writes files, keeps the cache that clones share, and offers locks and fingerprints.
 * Share packs a set of files into one entry behind a fingerprint of its bytes; FindShared checks
 * that fingerprint before it unpacks them in the same order. Each look at an entry renews its
 * time, by which ForgetUnused decides what to delete.
 */
#include "tools/content/Files.h"
#include "engine/core/Binary.h"
#include <algorithm>
#include <cstring>
#include <fstream>
#include <iterator>
#include <thread>

#include <fcntl.h>
#include <glib.h>
#include <unistd.h>

std::string ReadFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

void WriteFile(const fs::path& path, std::string_view bytes) {
    fs::create_directories(path.parent_path());
    // Two threads may write the same path at once.
    auto mine = std::hash<std::thread::id>()(std::this_thread::get_id());
    // Lies in the same folder, so that the rename swaps the finished file in at once and a reader
    // sees either the old bytes or the new ones.
    fs::path aside = path.string() + "." + std::to_string(mine) + ".new";
    std::ofstream file(aside, std::ios::binary);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    // Closing writes out what is still buffered, so a full disk may only show here. The check must
    // come after it.
    file.close();
    if (!file) { // the disk is full
        std::string reason = std::strerror(errno);
        std::error_code ignored;
        fs::remove(aside, ignored);
        throw std::runtime_error("cannot write " + path.string() + ": " + reason);
    }
    fs::rename(aside, path);
}

void WriteIfChanged(const fs::path& path, std::string_view bytes) {
    if (!fs::exists(path) || ReadFile(path) != bytes) WriteFile(path, bytes);
}

std::vector<fs::path> FilesBelow(const fs::path& folder, std::string_view ending) {
    std::vector<fs::path> files;
    if (fs::exists(folder))
        for (auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file() && entry.path().string().ends_with(ending)) files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

fs::path SharedCache() {
    const char* wish = std::getenv("OTTILIE_CACHE");
    return wish ? fs::path(wish) : fs::path(g_get_user_cache_dir()) / "ottilie-content";
}

std::optional<FileSet> FindShared(const std::string& entry) {
    Touch(SharedCache() / entry);
    std::string bytes = ReadFile(SharedCache() / entry);
    // The first eight bytes are the fingerprint. For a shorter or missing file, min makes the rest
    // empty instead of letting substr throw.
    std::string_view packed = std::string_view(bytes).substr(std::min(bytes.size(), sizeof(uint64_t)));
    if (packed.empty() || engine::ByteReader(bytes).Get<uint64_t>() != Fingerprint(packed)) return {};
    engine::ByteReader reader(packed);
    auto text = [&] {
        auto size = reader.Get<uint64_t>();
        return std::string(reader.Take(size), size);
    };
    FileSet files;
    for (auto count = reader.Get<uint64_t>(); count > 0; count--) {
        // Needs its own statement: in files[text()] = text() the right side would run first, and
        // name and bytes would change places.
        std::string name = text();
        files[name] = text();
    }
    return files;
}

void Share(const std::string& entry, const FileSet& files) {
    engine::ByteWriter packed, whole;
    auto put = [&](const std::string& text) {
        packed.Put<uint64_t>(text.size());
        packed.Raw(text.data(), text.size());
    };
    packed.Put<uint64_t>(files.size());
    for (auto& [name, bytes] : files) put(name), put(bytes);
    whole.Put(Fingerprint(packed.Bytes));
    // Errors of fs are runtime_errors too, so a folder that can't be created is also ignored.
    try {
        WriteFile(SharedCache() / entry, whole.Bytes + packed.Bytes);
    } catch (const std::runtime_error&) {}
}

void Touch(const fs::path& file) {
    std::error_code gone; // another clone may have deleted it
    fs::last_write_time(file, fs::file_time_type::clock::now(), gone);
}

bool IsOlderThan(const fs::path& file, std::chrono::days age) {
    std::error_code gone;
    auto time = fs::last_write_time(file, gone);
    return !gone && time < fs::file_time_type::clock::now() - age;
}

void ForgetUnused() {
    std::error_code gone;
    for (const fs::path& file : FilesBelow(SharedCache()))
        if (IsOlderThan(file, std::chrono::days(30))) fs::remove(file, gone);
}

Lock::Lock(const fs::path& file, uint64_t place) {
    std::error_code ignored; // without the file, nobody waits
    fs::create_directories(file.parent_path(), ignored);
    // O_CLOEXEC keeps programs started meanwhile from inheriting the file, which would hold the
    // lock beyond the destructor.
    _file = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    // The shift makes large places fit the signed off_t; places 4 to 7 therefore share byte 1. The
    // byte need not exist in the file.
    struct flock one = {.l_type = F_WRLCK, .l_whence = SEEK_SET, .l_start = off_t(place >> 2), .l_len = 1, .l_pid = 0};
    // An OFD lock belongs to this opening of the file, not to the process, so threads wait for
    // each other too. A signal may interrupt the waiting, which then starts again.
    while (_file >= 0 && fcntl(_file, F_OFD_SETLKW, &one) != 0 && errno == EINTR) {}
}

Lock::~Lock() {
    if (_file >= 0) close(_file);
}

int LineAt(std::string_view text, size_t place) {
    return 1 + int(std::ranges::count(text.substr(0, std::min(place, text.size())), '\n'));
}

// With an earlier result as `start`, it goes on as if the bytes were joined: "b" after "a" gives
// the same as "ab". Names of cache entries depend on it, so a change here makes old entries
// unfindable.
uint64_t Fingerprint(std::string_view bytes, uint64_t start) {
    for (unsigned char byte : bytes) start = (start ^ byte) * 1099511628211ull;
    return start;
}

// Fills in the digits from the right and keeps leading zeros: 255 gives 00000000000000ff.
std::string Hex(uint64_t number) {
    std::string text(16, '0');
    for (size_t i = 16; i-- > 0; number >>= 4) text[i] = "0123456789abcdef"[number & 15];
    return text;
}
