#include "Domains/Player/ProtectedSerializationService.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/ProtectedFile.h"

#include <mutex>

static constexpr const char* LogTag = "ProtectedSerializationService";

// Shared with the writing thread, which may outlive the service.
struct ProtectedSerializationService::SaveQueue {
    struct SaveRequest {
        uint64_t Number = 0; // later ones have higher numbers
        std::string Data;
    };
    struct Written {
        uint64_t Number = 0;
        SerializationOperationResult Result;
    };
    std::chrono::milliseconds SaveTimeout;
    std::timed_mutex Writing; // held as long as a file is written
    std::mutex Lock;          // of what follows
    std::map<std::string, SaveRequest> Requests;
    std::map<std::string, Written> Results;

    void Add(const std::string& fileName, uint64_t number, std::string bytes) {
        std::lock_guard mine(Lock);
        Requests[fileName] = {number, std::move(bytes)};
    }
    bool Empty() {
        std::lock_guard mine(Lock);
        return Requests.empty();
    }
    decltype(Requests)::node_type Take() {
        std::lock_guard mine(Lock);
        return Requests.empty() ? decltype(Requests)::node_type() : Requests.extract(Requests.begin());
    }
    void Finish(const std::string& fileName, Written written) {
        std::lock_guard mine(Lock);
        Results[fileName] = std::move(written);
    }
    std::optional<SerializationOperationResult> ResultOf(const std::string& fileName, uint64_t number) {
        std::lock_guard mine(Lock);
        auto& last = Results[fileName];
        return last.Number < number ? std::nullopt : std::optional(last.Result);
    }
};

ProtectedSerializationService::ProtectedSerializationService(std::chrono::milliseconds saveTimeout)
    : _saveQueue(std::make_shared<SaveQueue>()) {
    _saveQueue->SaveTimeout = saveTimeout;
}

bool ProtectedSerializationService::WriteNext(std::shared_ptr<SaveQueue> queue) {
    std::unique_lock mine(queue->Writing, queue->SaveTimeout);
    auto request = mine ? queue->Take() : decltype(queue->Take())();
    if (!request) return false;
    SaveQueue::Written written{request.mapped().Number, {true, {}}};
    try {
        ProtectedFile(request.key()).Write(request.mapped().Data);
    } catch (const std::exception& error) {
        LogError("Failed to save file " + request.key() + ": " + error.what(), LogTag);
        written.Result = {false, error.what()};
    }
    queue->Finish(request.key(), std::move(written));
    return true;
}

Task<SerializationOperationResult> ProtectedSerializationService::SaveToFileAsync(std::string bytes,
                                                                                  std::string fileName) {
    auto number = ++_lastNumber;
    _saveQueue->Add(fileName, number, std::move(bytes));
    if (!_isSaveInProgress) ProcessSaveQueue().Forget();
    auto latest = std::chrono::steady_clock::now() + _saveQueue->SaveTimeout; // disks know nothing of the game's clocks
    while (std::chrono::steady_clock::now() < latest) {
        if (auto result = _saveQueue->ResultOf(fileName, number)) co_return *result;
        co_await NextFrame();
    }
    co_return TimedOut(fileName);
}

// The caller gives up; the write keeps its turn until it ends, or two would meet in one file.
SerializationOperationResult ProtectedSerializationService::TimedOut(const std::string& fileName) const {
    LogWarning("Save operation timed out for file: " + fileName, LogTag);
    return {false, Format("Save operation timed out after %dms", int(_saveQueue->SaveTimeout.count()))};
}

Task<> ProtectedSerializationService::ProcessSaveQueue() {
    _isSaveInProgress = true;
    while (!_saveQueue->Empty()) co_await OnWorker(WriteWaiting, _saveQueue);
    _isSaveInProgress = false;
}

// Also when the game has already given up on a hanging disk: the program ends after its threads.
int ProtectedSerializationService::WriteWaiting(std::shared_ptr<SaveQueue> queue) {
    int written = 0;
    while (WriteNext(queue)) ++written;
    return written;
}

SerializationOperationResult ProtectedSerializationService::SaveToFileAsyncOnExit(std::string bytes,
                                                                                  std::string fileName) {
    auto number = ++_lastNumber;
    _saveQueue->Add(fileName, number, std::move(bytes));
    WriteWaiting(_saveQueue);
    auto result = _saveQueue->ResultOf(fileName, number);
    return result ? *result : TimedOut(fileName);
}

bool ProtectedSerializationService::LoadFromFile(const std::string& fileName,
                                                 const std::function<void(const std::string&)>& accept) {
    if (!FileExists(fileName)) LogWarning("File not found: " + fileName, LogTag);
    return ProtectedFile(fileName).Read(accept);
}

void ProtectedSerializationService::DeleteFile(const std::string& fileName) {
    std::scoped_lock mine(_saveQueue->Writing, _saveQueue->Lock);
    _saveQueue->Requests.erase(fileName);
    _saveQueue->Results[fileName] = {++_lastNumber, {false, "deleted"}};
    try {
        ProtectedFile(fileName).Delete();
    } catch (const FileError& error) { LogError("Failed to delete file " + fileName + ": " + error.what(), LogTag); }
}

bool ProtectedSerializationService::FileExists(const std::string& fileName) const {
    return ProtectedFile(fileName).Exists();
}
