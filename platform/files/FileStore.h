#pragma once
#include "engine/core/DateTime.h"
#include "platform/network/Http.h"

// What a file store knows of one of its files.
struct StoredFile {
    std::string Name, Bucket, Generation, ContentType, Md5Hash;
    std::string Size; // bytes, as the store writes them
    DateTime Updated;
    FIELDS(Name, Bucket, Generation, ContentType, Md5Hash, Size, Updated)
};

// Pictures in a cloud's file store, asked for over its web interface. A file that does not come is none; the others
// come all the same.
class FileStore : public Owner {
public:
    // The store's web address and the bucket; the token is asked for anew each time. None: files that anyone may read.
    FileStore(std::string address, std::string bucket, std::function<std::string()> token = {})
        : _address(std::move(address)), _bucket(std::move(bucket)), _token(std::move(token)) {}

    Task<std::optional<std::string>> FetchAsset(std::string path, HttpProgress progress = {});
    Task<std::optional<StoredFile>> GetAssetMetadata(std::string path);

    using Progress = std::function<void(float part)>;
    Task<std::map<std::string, std::string>> BulkFetchAssets(std::vector<std::string> paths, Progress progress = {});

private:
    Task<std::optional<std::string>> Ask(std::string path, std::string what, HttpProgress progress);

    std::string _address, _bucket;
    std::function<std::string()> _token;
};
