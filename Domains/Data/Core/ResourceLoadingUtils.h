#pragma once

// Reads files of the game on another thread. Paths start in the content folder.
class ResourceLoadingUtils {
public:
    static Task<std::optional<std::string>> LoadResourceAsync(std::string path); // nullopt: there is no such file
    // Reads all files of a folder. The keys are their names without the ending, as texts or as numbers. Throws if two
    // names are equal, or if a name isn't a number although Key is one.
    template <class Key = std::string>
    static Task<std::map<Key, std::string>> MapAndLoadResourcesAsync(std::string folder);
};
