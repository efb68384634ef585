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
    void Dispose() override { WriteWaiting(); }

private:
    struct SaveQueue;
    struct Written {
        std::string FileName;
        uint64_t Number = 0; // later saves have higher ones
        SerializationOperationResult Result;
    };
    SerializationOperationResult TimedOut(const std::string& fileName) const;
    static std::optional<Written> WriteNext(std::shared_ptr<SaveQueue> queue);
    Task<> ProcessSaveQueue();
    void WriteWaiting();
    void Finish(const Written& written);

    std::shared_ptr<SaveQueue> _saveQueue;
    std::map<std::string, Written> _written;
    bool _isSaveInProgress = false;
    uint64_t _lastNumber = 0;
};
