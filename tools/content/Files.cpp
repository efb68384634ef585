#include "tools/content/Files.h"
#include <algorithm>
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
    // Equal pictures are drawn side by side and have the same path.
    auto mine = std::hash<std::thread::id>()(std::this_thread::get_id());
    fs::path aside = path.string() + "." + std::to_string(mine) + ".new";
    std::ofstream(aside, std::ios::binary).write(bytes.data(), std::streamsize(bytes.size()));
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

void Touch(const fs::path& file) {
    std::error_code gone; // another clone tidies up too
    fs::last_write_time(file, fs::file_time_type::clock::now(), gone);
}

void ForgetUnused(const fs::path& folder) {
    auto longAgo = fs::file_time_type::clock::now() - std::chrono::days(30);
    std::error_code gone;
    for (const fs::path& file : FilesBelow(folder))
        if (fs::last_write_time(file, gone) < longAgo && !gone) fs::remove(file, gone);
}

Lock::Lock(const fs::path& file, uint64_t place) {
    fs::create_directories(file.parent_path());
    _file = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    struct flock one = {.l_type = F_WRLCK, .l_whence = SEEK_SET, .l_start = off_t(place >> 2), .l_len = 1, .l_pid = 0};
    while (_file >= 0 && fcntl(_file, F_OFD_SETLKW, &one) != 0 && errno == EINTR) {}
}

Lock::~Lock() {
    if (_file >= 0) close(_file);
}

int LineAt(std::string_view text, size_t place) {
    return 1 + int(std::ranges::count(text.substr(0, std::min(place, text.size())), '\n'));
}

uint64_t Fingerprint(std::string_view bytes, uint64_t start) {
    for (unsigned char byte : bytes) start = (start ^ byte) * 1099511628211ull;
    return start;
}

std::string Hex(uint64_t number) {
    std::string text(16, '0');
    for (size_t i = 16; i-- > 0; number >>= 4) text[i] = "0123456789abcdef"[number & 15];
    return text;
}
