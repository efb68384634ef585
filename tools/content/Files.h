#pragma once
#include <atomic>
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace fs = std::filesystem;

std::string ReadFile(const fs::path& path);
void WriteFile(const fs::path& path, std::string_view bytes); // whole or not at all
void WriteIfChanged(const fs::path& path, std::string_view bytes);
std::vector<fs::path> FilesBelow(const fs::path& folder, std::string_view ending = ""); // sorted

// What all clones of the project share, as ccache does for compiled files: OTTILIE_CACHE, or a folder in the user's
// cache. Files of it are found by what they were made from, so they are never wrong, only unused.
fs::path SharedCache();
void Touch(const fs::path& file);          // it has been used
void ForgetUnused(const fs::path& folder); // for a month

// Others who want the same place of the same file wait, in this program and in others.
class Lock {
public:
    explicit Lock(const fs::path& file, uint64_t place = 0);
    ~Lock();
    Lock(const Lock&) = delete;

private:
    int _file;
};

int LineAt(std::string_view text, size_t place);

// The same number on every run and machine.
uint64_t Fingerprint(std::string_view bytes, uint64_t start = 14695981039346656037ull);
std::string Hex(uint64_t number);

// Runs `work(0)` to `work(count - 1)` on all cores.
template <class F> void Parallel(size_t count, F&& work) {
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> workers;
    for (size_t i = 0; i < std::min<size_t>(count, std::thread::hardware_concurrency()); i++)
        workers.emplace_back([&] {
            for (size_t job; (job = next++) < count;) work(job);
        });
}
