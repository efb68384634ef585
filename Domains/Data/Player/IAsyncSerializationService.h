#pragma once
#include "engine/core/Files.h"

struct SerializationOperationResult {
    bool Success = false;
    std::string Error;
};

// The player's protected files, by name.
class IAsyncSerializationService {
public:
    virtual ~IAsyncSerializationService() = default;
    // Ends when these bytes, or newer ones for the same file, are on the disk.
    virtual Task<SerializationOperationResult> SaveToFileAsync(std::string bytes, std::string fileName) = 0;
    // The last save of a run: returns only when everything that waits is written.
    virtual SerializationOperationResult SaveToFileAsyncOnExit(std::string bytes, std::string fileName) = 0;
    // Reads the file, or its previous copy if `accept` throws.
    virtual GoodCopy LoadFromFile(const std::string& fileName,
                                  const std::function<void(const std::string& bytes)>& accept) = 0;
    virtual void DeleteFile(const std::string& fileName) = 0;
    virtual bool FileExists(const std::string& fileName) const = 0;
};
