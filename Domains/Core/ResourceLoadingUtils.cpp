#include "Domains/Data/Core/ResourceLoadingUtils.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"

static std::map<std::string, std::string> ReadFolder(std::filesystem::path folder) {
    std::map<std::string, std::string> files;
    for (auto& file : std::filesystem::directory_iterator(folder))
        if (file.is_regular_file()) files.emplace(file.path().stem(), ReadFile(file.path()).value_or(""));
    return files;
}

Task<std::optional<std::string>> ResourceLoadingUtils::LoadResourceAsync(std::string path) {
    if (!ContentFolders::Has(path)) co_return std::nullopt;
    co_return co_await OnWorker(ReadFile, ContentFolders::Find(path));
}

Task<std::map<std::string, std::string>> ResourceLoadingUtils::MapAndLoadResourcesAsync(std::string folder) {
    if (!ContentFolders::Has(folder)) co_return std::map<std::string, std::string>();
    co_return co_await OnWorker(ReadFolder, ContentFolders::Find(folder));
}
