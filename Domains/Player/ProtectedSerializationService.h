#pragma once
#include "Domains/Data/Player/IAsyncSerializationService.h"
#include "engine/core/Workers.h"

// Writes the player's files on its own thread, one at a time. Meanwhile only the newest bytes of each file wait.
// Writing doesn't depend on frames: a hidden game has none, and the system may end it at any moment.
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
        uint64_t Number = 0; // counts up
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
    std::mutex _lock; // guards the two maps
    std::map<std::string, SaveRequest> _requests;
    std::map<std::string, Written> _results;
    Workers _writer{1}; // declared last, so that it ends before the members that it uses
};
