#pragma once

// Files that came with the game, read on another thread. Paths start in the content folder.
class ResourceLoadingUtils {
public:
    static Task<std::optional<std::string>> LoadResourceAsync(std::string path); // nothing: there is no such file
    // All files of a folder by their names without the ending.
    static Task<std::map<std::string, std::string>> MapAndLoadResourcesAsync(std::string folder);
};
