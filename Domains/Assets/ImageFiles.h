#pragma once
#include "Domains/Data/Configuration/IConfigurationService.h"
#include <filesystem>

// One picture from a bundle, as the folder's list keeps it.
struct CachedImageInfo {
    int64_t StorageTimestamp = 0; // UTC ms
    std::string Generation;       // of the bundle it came in
    int64_t Bytes = 0;
    FIELDS(StorageTimestamp AS("sts"), Generation AS("g"), Bytes AS("b"))
};

// The pictures that came in bundles, as files by their paths. One that is damaged or gone counts as never seen, and
// comes again.
class ImageFiles : public Service {
public:
    void Start() override;
    std::optional<std::filesystem::path> Find(const std::string& imagePath) const;  // none: it is not here
    bool HasBundle(const std::string& bundle, const std::string& generation) const; // whole, and this one
    // Its pictures, by path, are written already.
    void Keep(const std::string& bundle, const std::string& generation, const std::map<std::string, int64_t>& sizes);
    void Forget(const std::string& imagePath);
    void ForgetOld(const std::set<std::string>& wanted); // and none of these bundles, however old
    void Clear();

    static std::filesystem::path Folder();

private:
    struct List {
        std::map<std::string, CachedImageInfo> Images;
        std::map<std::string, std::vector<std::string>> Bundles; // the pictures of each
        FIELDS(Images, Bundles)
    };
    void Delete(const std::string& imagePath);
    void Save() const;

    List _list;
    Inject<IImageCacheConfiguration> _configuration;
};
