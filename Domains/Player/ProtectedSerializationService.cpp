#include "Domains/Player/ProtectedSerializationService.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/ProtectedFile.h"

static constexpr const char* LogTag = "ProtectedSerializationService";

ProtectedSerializationService::ProtectedSerializationService(std::chrono::milliseconds saveTimeout)
    : _saveTimeout(saveTimeout) {}

uint64_t ProtectedSerializationService::Add(const std::string& fileName, std::string bytes) {
    auto number = ++_lastNumber;
    {
        std::lock_guard mine(_lock);
        _requests[fileName] = {number, std::move(bytes)};
    }
    _writer.Add([this] { WriteNext(); });
    return number;
}

void ProtectedSerializationService::WriteNext() {
    decltype(_requests)::node_type request;
    {
        std::lock_guard mine(_lock);
        if (_requests.empty()) return; // a newer request replaced this one, and its bytes are written already
        request = _requests.extract(_requests.begin());
    }
    Written written{request.mapped().Number, {true, {}}};
    try {
        ProtectedFile(request.key()).Write(request.mapped().Data);
    } catch (const std::exception& error) {
        LogError("Failed to save file " + request.key() + ": " + error.what(), LogTag);
        written.Result = {false, error.what()};
    }
    std::lock_guard mine(_lock);
    _results[request.key()] = std::move(written);
}

std::optional<SerializationOperationResult> ProtectedSerializationService::ResultOf(const std::string& fileName,
                                                                                    uint64_t number) {
    std::lock_guard mine(_lock);
    auto& last = _results[fileName];
    return last.Number < number ? std::nullopt : std::optional(last.Result);
}

Task<SerializationOperationResult> ProtectedSerializationService::SaveToFileAsync(std::string bytes,
                                                                                  std::string fileName) {
    auto number = Add(fileName, std::move(bytes));
    // A disk takes real time, even if the game's clocks stand still.
    auto latest = std::chrono::steady_clock::now() + _saveTimeout;
    while (std::chrono::steady_clock::now() < latest) {
        if (auto result = ResultOf(fileName, number)) co_return *result;
        co_await NextFrame();
    }
    co_return TimedOut(fileName);
}

// Only the caller gives up. The write continues.
SerializationOperationResult ProtectedSerializationService::TimedOut(const std::string& fileName) const {
    LogWarning("Save operation timed out for file: " + fileName, LogTag);
    return {false, Format("Save operation timed out after %dms", int(_saveTimeout.count()))};
}

SerializationOperationResult ProtectedSerializationService::SaveToFileAsyncOnExit(std::string bytes,
                                                                                  std::string fileName) {
    auto number = Add(fileName, std::move(bytes));
    _writer.AwaitAll(_saveTimeout);
    auto result = ResultOf(fileName, number);
    return result ? *result : TimedOut(fileName);
}

GoodCopy ProtectedSerializationService::LoadFromFile(const std::string& fileName,
                                                     const std::function<void(const std::string&)>& accept) {
    if (!FileExists(fileName)) LogWarning("File not found: " + fileName, LogTag);
    return ProtectedFile(fileName).Read(accept);
}

void ProtectedSerializationService::DeleteFile(const std::string& fileName) {
    _writer.AwaitAll(_saveTimeout); // otherwise a running write could create the file again
    try {
        ProtectedFile(fileName).Delete();
    } catch (const FileError& error) { LogError("Failed to delete file " + fileName + ": " + error.what(), LogTag); }
}

bool ProtectedSerializationService::FileExists(const std::string& fileName) const {
    return ProtectedFile(fileName).Exists();
}
