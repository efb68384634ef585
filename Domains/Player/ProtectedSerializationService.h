#pragma once
#include "Domains/Data/Player/IAsyncSerializationService.h"
#include "engine/core/Workers.h"

// Writes the player's files on a thread of its own, one at a time. While one is written, only the newest bytes of each
// file wait. It needs no frames: a hidden game has none, and may be ended at any moment.
class ProtectedSerializationService : public Service, public IAsyncSerializationService {
public:
    explicit ProtectedSerializationService(std::chrono::milliseconds saveTimeout = std::chrono::seconds(30));
    Task<SerializationOperationResult> SaveToFileAsync(std::string bytes, std::string fileName) override;
    SerializationOperationResult SaveToFileAsyncOnExit(std::string bytes, std::string fileName) override;
    GoodCopy LoadFromFile(const std::string& fileName, const std::function<void(const std::string&)>& accept) override;
    void DeleteFile(const std::string& fileName) override;
    bool FileExists(const std::string& fileName) const override;

private:
    struct SaveRequest {
        uint64_t Number = 0; // later ones have higher numbers
        std::string Data;
    };
    struct Written {
        uint64_t Number = 0;
        SerializationOperationResult Result;
    };
    uint64_t Add(const std::string& fileName, std::string bytes);
    void WriteNext();
    std::optional<SerializationOperationResult> ResultOf(const std::string& fileName, uint64_t number);
    SerializationOperationResult TimedOut(const std::string& fileName) const;

    std::chrono::milliseconds _saveTimeout;
    uint64_t _lastNumber = 0;
    std::mutex _lock; // of what follows
    std::map<std::string, SaveRequest> _requests;
    std::map<std::string, Written> _results;
    Workers _writer{1}; // last: it ends before all that it uses
};
