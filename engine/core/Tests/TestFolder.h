#pragma once
#include "engine/core/Files.h"

#include <cstdlib>

// An empty data folder of its own, for as long as this lives.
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
