#pragma once
#include "platform/network/HttpDownloadManager.h"
#include <deque>
#include <filesystem>

// Downloads pictures that aren't installed. Without an address, all pictures are installed.
//
// The list of all pictures ends with their files, sizes, checksums and labels. The server's list may be newer than the
// installed one. Downloaded files are kept in the player's data folder.
class ContentStore : public Service {
public:
    using Progress = std::function<void(int64_t received, int64_t all)>; // bytes

    ContentStore(std::string address, std::filesystem::path installed)
        : _address(std::move(address)), _installed(std::move(installed)) {}
    void Start() override; // also reads what earlier runs have downloaded
    void Dispose() override;
    void Tick(float) override; // downloads shown pages again if they failed

    bool IsAway() const { return !_address.empty(); }
    // The address of a file in a bucket of the server. Delivery services use patterns: {0} project, {1} environment,
    // {2} bucket, {3} badge, {4} file. An address without a pattern is a folder on a plain web server.
    std::string AddressOf(const std::string& file, const std::string& environment = {}, const std::string& bucket = {},
                          const std::string& badge = {}) const;
    std::array<std::string, 3> Release; // environment, bucket and badge of the pictures

    Task<bool> Update(); // returns false if nothing is newer; throws a FileError
    int64_t MissingBytes(const std::vector<std::string>& labels) const;      // 0: everything is on this device
    Task<bool> Download(std::vector<std::string> labels, Progress progress); // returns false if files are still missing
    std::string Problem() const { return _problem; }                         // why the last file failed, or empty
    void Clean(); // deletes files that aren't in the newest list, if the server has sent one

    HttpDownloadManager Server;      // downloads all content, not only pictures
    std::vector<std::string> Missed; // failed files with the reasons, until they are logged

private:
    struct File {
        int64_t Bytes = 0;
        std::string Checksum;
        std::vector<std::string> Labels;
    };
    struct Order {
        std::deque<std::string> Left;
        int64_t Received = 0, All = 0;
        bool IsComplete = true;
    };
    struct List {
        std::map<std::string, File> Files;
        std::map<std::string, std::string> Pages; // by picture: the page that it is on
    };
    static List Parse(std::string_view text);
    void Read(std::string_view list);
    std::filesystem::path Folder() const;
    std::filesystem::path Newest() const;
    bool IsHere(const std::string& name, const File& file) const;
    std::vector<std::string> Missing(const std::vector<std::string>& labels) const;
    std::vector<std::string> LabelsToReplace(const std::map<std::string, File>& before) const;
    Task<> Lane(std::shared_ptr<Order> order);
    Task<bool> Bring(std::string name, std::shared_ptr<Order> order);
    Task<> BringPage(std::string name);
    bool Fetch(const std::string& name);

    std::string _address;
    std::filesystem::path _installed;
    std::map<std::string, File> _files;
    bool _hasNewest = false; // whether the server has sent its list
    // Files that are being downloaded, have failed, or aren't on the server.
    std::set<std::string> _coming, _absent, _refused;
    double _asksAgain = 0; // real seconds: when to try the failed files again
    std::string _problem;
};
