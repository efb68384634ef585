#include "tools/content/Files.h"
#include <algorithm>
#include <fstream>
#include <iterator>
#include <thread>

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
