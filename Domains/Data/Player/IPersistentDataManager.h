#pragma once
#include "Domains/Data/Player/IAsyncSerializationService.h"

struct PlayerDataSaveLocations {
    static constexpr const char* Game = "game"; // the only one written; the others were files of older games
    static constexpr const char* All[] = {Game,    "SketchBook", "Calendar", "notifications",
                                          "store", "timers",     "tutorial"};
};

// The player's files by location, with a name of their own in every build environment.
class IPersistentDataManager {
public:
    virtual ~IPersistentDataManager() = default;
    virtual Task<SerializationOperationResult> SaveToAsync(const std::string& location, std::string bytes) = 0;
    virtual SerializationOperationResult SaveToAsyncOnExit(const std::string& location, std::string bytes) = 0;
    virtual bool LoadFrom(const std::string& location, const std::function<void(const std::string& bytes)>& accept) = 0;
    virtual void DeleteDataAt(const std::string& location) = 0;
    virtual void DeleteAll() = 0; // all that the game keeps on this device
};

// Nothing when there is no readable file.
template <class T> std::optional<T> LoadRecordFrom(IPersistentDataManager& manager, const std::string& location) {
    std::optional<T> record;
    bool found = manager.LoadFrom(location, [&](const std::string& bytes) {
        record = FromBytes<T>(bytes);
        if constexpr (requires { record->Migrate(); }) record->Migrate();
    });
    if (!found) record.reset();
    return record;
}
