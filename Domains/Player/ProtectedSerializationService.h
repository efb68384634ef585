#pragma once
#include "Domains/Data/Player/IAsyncSerializationService.h"

#include <chrono>

// Writes the player's files on another thread, one at a time. While one is written, only the newest bytes of each file
// wait, and none are ever left waiting: the same thread goes on with them.
class ProtectedSerializationService : public Service, public IAsyncSerializationService {
public:
    explicit ProtectedSerializationService(std::chrono::milliseconds saveTimeout = std::chrono::seconds(30));
    Task<SerializationOperationResult> SaveToFileAsync(std::string bytes, std::string fileName) override;
    SerializationOperationResult SaveToFileAsyncOnExit(std::string bytes, std::string fileName) override;
    bool LoadFromFile(const std::string& fileName, const std::function<void(const std::string&)>& accept) override;
    void DeleteFile(const std::string& fileName) override;
    bool FileExists(const std::string& fileName) const override;
    void Dispose() override { WriteWaiting(_saveQueue); }

private:
    struct SaveQueue;
    static bool WriteNext(std::shared_ptr<SaveQueue> queue); // false: nothing waits
    static int WriteWaiting(std::shared_ptr<SaveQueue> queue);
    SerializationOperationResult TimedOut(const std::string& fileName) const;
    Task<> ProcessSaveQueue();

    std::shared_ptr<SaveQueue> _saveQueue;
    bool _isSaveInProgress = false;
    uint64_t _lastNumber = 0;
};
