#pragma once
#include <atomic>
#include <chrono>
#include <cstdint>
#include <filesystem>
#include <future>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace fs = std::filesystem;

std::string ReadFile(const fs::path& path); // empty if there is no such file
// Writes the whole file, or throws and leaves the old one as it was.
void WriteFile(const fs::path& path, std::string_view bytes);
void WriteIfChanged(const fs::path& path, std::string_view bytes);
std::vector<fs::path> FilesBelow(const fs::path& folder, std::string_view ending = ""); // sorted

using FileSet = std::map<std::string, std::string>; // the bytes of files, by their names

// All clones of the project share a cache, as they share compiled files through ccache: OTTILIE_CACHE, or a folder in
// the user's cache. The name of an entry says what its files were made from.
fs::path SharedCache();
std::optional<FileSet> FindShared(const std::string& entry);   // nothing if the entry is missing or damaged
void Share(const std::string& entry, const FileSet& files);    // does nothing if the disk is full
void Touch(const fs::path& file);                              // sets the file's time to now
bool IsOlderThan(const fs::path& file, std::chrono::days age); // false for a missing file
void ForgetUnused();                                           // deletes entries that nobody has used for a month

// Only one lock for a place in a file exists at a time. Other threads and programs wait for it.
class Lock {
public:
    explicit Lock(const fs::path& file, uint64_t place = 0);
    ~Lock();
    Lock(const Lock&) = delete;

private:
    int _file;
};

int LineAt(std::string_view text, size_t place);

// Gives the same number in each run and on each machine.
uint64_t Fingerprint(std::string_view bytes, uint64_t start = 14695981039346656037ull);
std::string Hex(uint64_t number);

// Runs `work(0)` to `work(count - 1)` on all cores. Throws the first exception of a core.
template <class F> void Parallel(size_t count, F&& work) {
    std::atomic<size_t> next = 0;
    std::vector<std::future<void>> workers;
    for (size_t i = 0; i < std::min<size_t>(count, std::thread::hardware_concurrency()); i++)
        workers.push_back(std::async(std::launch::async, [&] {
            for (size_t job; (job = next++) < count;) work(job);
        }));
    for (auto& worker : workers) worker.get();
}
