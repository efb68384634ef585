#pragma once
#include "engine/core/DateTime.h"
#include "platform/network/HttpDownloadManager.h"

// A file store's facts about one of its files.
struct FirebaseMetadataResponse {
    std::string Name, Bucket, Generation, ContentType, Md5Hash;
    std::string Size; // the number of bytes, as the store writes it
    DateTime Updated;
    FIELDS(Name, Bucket, Generation, ContentType, Md5Hash, Size, Updated)
};

// Downloads pictures from a cloud's file store, using its web interface. A file that fails is left out and doesn't
// affect the others.
class FirebaseStorageService : public Owner {
public:
    using Progress = std::function<void(float part)>;
    using Bytes = std::optional<std::string>;

    // Takes the store's web address and the bucket. `token` is called for each request; public files need none.
    FirebaseStorageService(std::string address, std::string bucket, std::function<std::string()> token = {})
        : _address(std::move(address)), _bucket(std::move(bucket)), _token(std::move(token)) {}

    Task<Bytes> FetchAssetByURL(std::string path) { return FetchAssetWithProgressTracking(std::move(path), {}); }
    Task<Bytes> FetchAssetWithProgressTracking(std::string path, HttpDownloadManager::Tracking progress);
    Task<std::optional<FirebaseMetadataResponse>> GetAssetMetadata(std::string path);
    Task<std::map<std::string, std::string>> BulkFetchAssets(std::vector<std::string> paths, Progress progress = {});
    Task<std::map<std::string, FirebaseMetadataResponse>> BulkFetchAssetMetaData(std::vector<std::string> paths,
                                                                                 Progress progress = {});

private:
    // Returns nothing if there is no token.
    std::optional<HttpRequest> Ask(const std::string& path, const std::string& what) const;

    std::string _address, _bucket;
    std::function<std::string()> _token;
    HttpDownloadManager _downloads{4, 2};
};
