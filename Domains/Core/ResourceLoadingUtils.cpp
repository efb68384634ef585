/*
 * Reads content through OnWorker, either one file or a whole folder as a map from file name to
 * text. A path that ContentFolders doesn't have gives an empty result, while a bad or repeated
 * name inside a folder throws.
 */
#include "Domains/Data/Core/ResourceLoadingUtils.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"

template <class Key> static std::map<Key, std::string> ReadFolder(std::filesystem::path folder) {
    std::map<Key, std::string> files;
    for (auto& file : std::filesystem::directory_iterator(folder)) {
        if (!file.is_regular_file()) continue;
        Key name;
        if (!KeyFromText(file.path().stem().string(), name)) throw FormatError(file.path().string() + ": not a number");
        // The extension isn't part of the key, so 7.json and 7.txt collide. A file that can't be
        // read is kept as empty text.
        if (!files.emplace(name, ReadFile(file.path()).value_or("")).second)
            throw FormatError(file.path().string() + ": another file has the same name");
    }
    return files;
}

Task<std::optional<std::string>> ResourceLoadingUtils::LoadResourceAsync(std::string path) {
    if (!ContentFolders::Has(path)) co_return std::nullopt;
    co_return co_await OnWorker(ReadFile, ContentFolders::Find(path));
}

template <class Key>
Task<std::map<Key, std::string>> ResourceLoadingUtils::MapAndLoadResourcesAsync(std::string folder) {
    if (!ContentFolders::Has(folder)) co_return std::map<Key, std::string>();
    co_return co_await OnWorker(ReadFolder<Key>, ContentFolders::Find(folder));
}
// The template's body is in this file, so each key type that other files use must be instantiated
// here.
template Task<std::map<std::string, std::string>> ResourceLoadingUtils::MapAndLoadResourcesAsync(std::string);
template Task<std::map<int32_t, std::string>> ResourceLoadingUtils::MapAndLoadResourcesAsync(std::string);
