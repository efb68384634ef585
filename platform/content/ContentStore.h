#pragma once
#include "platform/network/HttpDownloadManager.h"
#include <deque>
#include <filesystem>

// Pictures that are not installed: what there is of them, what this device has, and how the rest comes. Without an
// address everything lies in the content folder.
//
// The list of all pictures ends with their files, sizes, checksums and labels; the server's list may be newer than the
// installed one. What came is kept below the player's data and read from there.
class ContentStore : public Service {
public:
    using Progress = std::function<void(int64_t received, int64_t all)>; // bytes

    ContentStore(std::string address, std::filesystem::path installed)
        : _address(std::move(address)), _installed(std::move(installed)) {}
    void Start() override; // with what an earlier run brought
    void Dispose() override;
    void Tick(float) override; // asks again for what is shown and did not come

    bool IsAway() const { return !_address.empty(); }
    // Of a file in a bucket of the server. An address in braces is a form, as delivery services have it: {0} project,
    // {1} environment, {2} bucket, {3} badge, {4} file. Any other is a plain web server's folder.
    std::string AddressOf(const std::string& file, const std::string& environment = {}, const std::string& bucket = {},
                          const std::string& badge = {}) const;
    std::array<std::string, 3> Release; // environment, bucket and badge of the pictures

    Task<bool> Update();                                                // false: nothing is newer. Throws a FileError
    int64_t MissingBytes(const std::vector<std::string>& labels) const; // 0: all of it is here
    Task<bool> Download(std::vector<std::string> labels, Progress progress); // false: some of it is still missing
    std::string Problem() const { return _problem; } // why something is missing; empty: nothing is
    void Clean();                                    // what the newest list doesn't name any more; without it, nothing

    HttpDownloadManager Server;      // where all content comes from
    std::vector<std::string> Missed; // what it did not bring, with the reasons, until the log has told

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
    bool _hasNewest = false;                          // the server's list
    std::set<std::string> _coming, _absent, _refused; // on its way; asked for in vain; what the server doesn't have
    double _asksAgain = 0;                            // real seconds
    std::string _problem;
};
