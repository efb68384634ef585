/*
 * Builds zips for tests with libzip and returns their bytes, by way of a temporary file.
 */
#pragma once
#include "engine/core/Tests/TestFolder.h"
#include <zip.h>

inline std::string MadeZip(const std::vector<std::pair<std::string, std::string>>& files) {
    std::string name = (std::filesystem::temp_directory_path() / "ottilie-zip-XXXXXX").string();
    // Reserves a unique name, so tests that run at the same time don't collide.
    close(mkstemp(name.data()));
    auto* zip = zip_open(name.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (auto& [file, bytes] : files)
        zip_file_add(zip, file.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0);
    // The buffers aren't copied when added but read here, so `files` has to live until now.
    zip_close(zip);
    auto made = ReadFile(name).value();
    std::filesystem::remove(name);
    return made;
}

inline std::string ZipBomb() { // unpacks to 250 MB
    static const std::string zeros(1 << 20, '\0');
    std::vector<std::pair<std::string, std::string>> files;
    for (int i = 0; i < 250; i++) files.emplace_back(std::to_string(i) + ".png", zeros);
    return MadeZip(files);
}
