#pragma once
#include "engine/core/Files.h"

struct SerializationOperationResult {
    bool Success = false;
    std::string Error;
};

// The player's protected files by name.
class IAsyncSerializationService {
public:
    virtual ~IAsyncSerializationService() = default;
    // Done when these bytes or newer ones of the same file lie on the disk.
    virtual Task<SerializationOperationResult> SaveToFileAsync(std::string bytes, std::string fileName) = 0;
    // The last save of a run: waits for a running write, then writes this and all that still waits.
    virtual SerializationOperationResult SaveToFileAsyncOnExit(std::string bytes, std::string fileName) = 0;
    // The file, else its previous copy, whichever `accept` takes without throwing.
    virtual GoodCopy LoadFromFile(const std::string& fileName,
                                  const std::function<void(const std::string& bytes)>& accept) = 0;
    virtual void DeleteFile(const std::string& fileName) = 0;
    virtual bool FileExists(const std::string& fileName) const = 0;
};
