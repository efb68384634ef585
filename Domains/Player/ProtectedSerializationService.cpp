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
    std::mutex Writing; // held as long as a file is written
    std::mutex Lock;    // of the requests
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

ProtectedSerializationService::ProtectedSerializationService() : _saveQueue(std::make_shared<SaveQueue>()) {}

std::optional<ProtectedSerializationService::Written>
ProtectedSerializationService::WriteNext(std::shared_ptr<SaveQueue> queue) {
    std::lock_guard mine(queue->Writing);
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
    while (_written[fileName].Number < number) co_await NextFrame();
    co_return _written[fileName].Result;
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
    _saveQueue->Add(fileName, ++_lastNumber, std::move(bytes));
    WriteWaiting();
    return _written[fileName].Result;
}

bool ProtectedSerializationService::LoadFromFile(const std::string& fileName,
                                                 const std::function<void(const std::string&)>& accept) {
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
