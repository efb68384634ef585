#pragma once

// Lets some downloads and some small questions out at a time. A question never waits behind long downloads.
class NetworkResourceCoordinator : public Owner {
public:
    using Permission = std::shared_ptr<void>; // given back when its last holder lets go
    struct Stats {
        int32_t Active, WaitingMetadata, WaitingDownloads;
        bool operator==(const Stats&) const = default;
    };

    static NetworkResourceCoordinator& Shared(); // of the whole game

    // None: no place became free in time. While a batch goes on, everybody waits for his turn.
    Task<Permission> AcquireDownloadPermission(float seconds = 30) { return Acquire(_downloads, seconds); }
    Task<Permission> AcquireMetadataPermission(float seconds = 30) { return Acquire(_metadata, seconds); }
    Permission BeginBatchOperation(); // it ends with its last holder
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
