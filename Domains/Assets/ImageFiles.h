#pragma once
#include "Domains/Data/Configuration/IConfigurationService.h"
#include <filesystem>

// An entry for one picture in the folder's list.
struct CachedImageInfo {
    int64_t StorageTimestamp = 0; // UTC ms
    std::string Generation;       // the generation of the image's bundle
    int64_t Bytes = 0;
    FIELDS(StorageTimestamp AS("sts"), Generation AS("g"), Bytes AS("b"))
};

// The files of pictures that were downloaded in bundles. If one is missing or damaged, its bundle is downloaded again.
class ImageFiles : public Service {
public:
    void Start() override;
    std::optional<std::filesystem::path> Find(const std::string& imagePath) const; // nullopt: not on this device
    // Returns whether the bundle is complete and of this generation.
    bool HasBundle(const std::string& bundle, const std::string& generation) const;
    // Adds a bundle to the list. The caller has written its pictures already. `sizes` has their paths.
    void Keep(const std::string& bundle, const std::string& generation, const std::map<std::string, int64_t>& sizes);
    void Forget(const std::string& imagePath);
    void ForgetOld(const std::set<std::string>& wanted); // keeps these bundles, however old they are
    void Clear();

    static std::filesystem::path Folder();

private:
    struct List {
        std::map<std::string, CachedImageInfo> Images;
        std::map<std::string, std::vector<std::string>> Bundles; // by bundle: the names of its pictures
        FIELDS(Images, Bundles)
    };
    void Delete(const std::string& imagePath);
    void Save() const;

    List _list;
    Inject<IImageCacheConfiguration> _configuration;
};
