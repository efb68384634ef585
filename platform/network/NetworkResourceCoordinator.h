#pragma once

// Limits how many downloads and how many small requests run at once. Small requests never wait for downloads.
class NetworkResourceCoordinator : public Owner {
public:
    using Permission = std::shared_ptr<void>; // ends when the last copy is gone
    struct Stats {
        int32_t Active, WaitingMetadata, WaitingDownloads;
        bool operator==(const Stats&) const = default;
    };

    static NetworkResourceCoordinator& Shared(); // the one that the whole game uses

    // Returns nullptr if nothing became free in time. During a batch, callers wait as long as necessary.
    Task<Permission> AcquireDownloadPermission(float seconds = 30) { return Acquire(_downloads, seconds); }
    Task<Permission> AcquireMetadataPermission(float seconds = 30) { return Acquire(_metadata, seconds); }
    Permission BeginBatchOperation(); // the batch ends when the last copy is gone
    Stats GetCurrentStats() const;

private:
    struct Lane {
        int32_t Most = 0, Active = 0, Waiting = 0;
    };
    static Permission Count(const std::shared_ptr<Lane>& lane, int32_t Lane::* counter);
    Task<Permission> Acquire(std::shared_ptr<Lane> lane, float seconds);

    std::shared_ptr<Lane> _downloads = std::make_shared<Lane>(10), _metadata = std::make_shared<Lane>(15),
                          _batches = std::make_shared<Lane>();
};
