#pragma once
#include "engine/core/DateTime.h"
#include "platform/network/HttpDownloadManager.h"

// What a file store knows of one of its files.
struct FirebaseMetadataResponse {
    std::string Name, Bucket, Generation, ContentType, Md5Hash;
    std::string Size; // bytes, as the store writes them
    DateTime Updated;
    FIELDS(Name, Bucket, Generation, ContentType, Md5Hash, Size, Updated)
};

// Pictures in a cloud's file store, asked for over its web interface. One that does not come is none; the others come
// all the same.
class FirebaseStorageService : public Owner {
public:
    using Progress = std::function<void(float part)>;
    using Bytes = std::optional<std::string>;

    // The store's web address and the bucket; the token is asked for anew each time. None: files that anyone may read.
    FirebaseStorageService(std::string address, std::string bucket, std::function<std::string()> token = {})
        : _address(std::move(address)), _bucket(std::move(bucket)), _token(std::move(token)) {}

    Task<Bytes> FetchAssetByURL(std::string path) { return FetchAssetWithProgressTracking(std::move(path), {}); }
    Task<Bytes> FetchAssetWithProgressTracking(std::string path, HttpDownloadManager::Tracking progress);
    Task<std::optional<FirebaseMetadataResponse>> GetAssetMetadata(std::string path);
    Task<std::map<std::string, std::string>> BulkFetchAssets(std::vector<std::string> paths, Progress progress = {});
    Task<std::map<std::string, FirebaseMetadataResponse>> BulkFetchAssetMetaData(std::vector<std::string> paths,
                                                                                 Progress progress = {});

private:
    std::optional<HttpRequest> Ask(const std::string& path, const std::string& what) const; // none: nobody is signed in

    std::string _address, _bucket;
    std::function<std::string()> _token;
    HttpDownloadManager _downloads{4, 2};
};
