#pragma once

// Files that came with the game, read on another thread. Paths start in the content folder.
class ResourceLoadingUtils {
public:
    static Task<std::optional<std::string>> LoadResourceAsync(std::string path); // nothing: there is no such file
    // All files of a folder by their names without the ending, as texts or as numbers. Two of one name fail, and so
    // does a name that is no number where one is wanted.
    template <class Key = std::string>
    static Task<std::map<Key, std::string>> MapAndLoadResourcesAsync(std::string folder);
};
