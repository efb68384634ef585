#include "Domains/Player/ProtectedSerializationService.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/ProtectedFile.h"

#include <mutex>

static constexpr const char* LogTag = "ProtectedSerializationService";

// Shared with the writing thread, which may outlive the service.
struct ProtectedSerializationService::SaveQueue {
    struct SaveRequest {
        uint64_t Number = 0;
        std::string Data;
    };
    std::chrono::milliseconds SaveTimeout;
    std::timed_mutex Writing; // held as long as a file is written
    std::mutex Lock;          // of the requests
    std::map<std::string, SaveRequest> Requests;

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
};

ProtectedSerializationService::ProtectedSerializationService(std::chrono::milliseconds saveTimeout)
    : _saveQueue(std::make_shared<SaveQueue>()) {
    _saveQueue->SaveTimeout = saveTimeout;
}

std::optional<ProtectedSerializationService::Written>
ProtectedSerializationService::WriteNext(std::shared_ptr<SaveQueue> queue) {
    std::unique_lock mine(queue->Writing, queue->SaveTimeout);
    if (!mine) return {};
    auto request = queue->Take();
    if (!request) return {};
    Written written{request.key(), request.mapped().Number, {true, {}}};
    try {
        ProtectedFile(request.key()).Write(request.mapped().Data);
    } catch (const std::exception& error) {
        LogError("Failed to save file " + request.key() + ": " + error.what(), LogTag);
        written.Result = {false, error.what()};
    }
    return written;
}

Task<SerializationOperationResult> ProtectedSerializationService::SaveToFileAsync(std::string bytes,
                                                                                  std::string fileName) {
    auto number = ++_lastNumber;
    _saveQueue->Add(fileName, number, std::move(bytes));
    if (!_isSaveInProgress) ProcessSaveQueue().Forget();
    auto latest = std::chrono::steady_clock::now() + _saveQueue->SaveTimeout; // disks know nothing of the game's clocks
    while (_written[fileName].Number < number) {
        if (std::chrono::steady_clock::now() > latest) co_return TimedOut(fileName);
        co_await NextFrame();
    }
    co_return _written[fileName].Result;
}

// The caller gives up; the write keeps its turn until it ends, or two would meet in one file.
SerializationOperationResult ProtectedSerializationService::TimedOut(const std::string& fileName) const {
    LogWarning("Save operation timed out for file: " + fileName, LogTag);
    return {false, Format("Save operation timed out after %dms", int(_saveQueue->SaveTimeout.count()))};
}

Task<> ProtectedSerializationService::ProcessSaveQueue() {
    _isSaveInProgress = true;
    while (!_saveQueue->Empty()) {
        auto written = co_await OnWorker(WriteNext, _saveQueue);
        if (written) Finish(*written);
    }
    _isSaveInProgress = false;
}

// The thread's older result may arrive after a newer one of the last save.
void ProtectedSerializationService::Finish(const Written& written) {
    auto& known = _written[written.FileName];
    if (known.Number < written.Number) known = written;
}

void ProtectedSerializationService::WriteWaiting() {
    while (auto written = WriteNext(_saveQueue)) Finish(*written);
}

SerializationOperationResult ProtectedSerializationService::SaveToFileAsyncOnExit(std::string bytes,
                                                                                  std::string fileName) {
    auto number = ++_lastNumber;
    _saveQueue->Add(fileName, number, std::move(bytes));
    WriteWaiting();
    return _written[fileName].Number < number ? TimedOut(fileName) : _written[fileName].Result;
}

bool ProtectedSerializationService::LoadFromFile(const std::string& fileName,
                                                 const std::function<void(const std::string&)>& accept) {
    if (!FileExists(fileName)) LogWarning("File not found: " + fileName, LogTag);
    return ProtectedFile(fileName).Read(accept);
}

void ProtectedSerializationService::DeleteFile(const std::string& fileName) {
    std::scoped_lock mine(_saveQueue->Writing, _saveQueue->Lock);
    _saveQueue->Requests.erase(fileName);
    Finish({fileName, ++_lastNumber, {false, "deleted"}});
    try {
        ProtectedFile(fileName).Delete();
    } catch (const FileError& error) { LogError("Failed to delete file " + fileName + ": " + error.what(), LogTag); }
}

bool ProtectedSerializationService::FileExists(const std::string& fileName) const {
    return ProtectedFile(fileName).Exists();
}
