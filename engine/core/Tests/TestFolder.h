#pragma once
#include "engine/core/Files.h"

#include <csignal>
#include <cstdlib>
#include <sys/resource.h>

// An empty data folder, which exists as long as this object.
struct TestFolder {
    std::filesystem::path Path;
    TestFolder() : _before(DataFolder()) {
        std::string name = (std::filesystem::temp_directory_path() / "ottilie-XXXXXX").string();
        Path = mkdtemp(name.data());
        SetDataFolder(Path);
    }
    ~TestFolder() {
        SetDataFolder(_before);
        std::filesystem::remove_all(Path);
    }
    TestFolder(const TestFolder&) = delete;

private:
    std::filesystem::path _before;
};

// Simulates a full disk: no file can grow beyond the given size.
struct SmallDisk {
    rlimit Before{};
    explicit SmallDisk(rlim_t bytes) {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &Before);
        rlimit small{bytes, Before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
    }
    ~SmallDisk() { setrlimit(RLIMIT_FSIZE, &Before); }
};
