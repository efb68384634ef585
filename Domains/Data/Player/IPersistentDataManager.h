#pragma once
#include "Domains/Data/Common/IBaseSaveData.h"
#include "Domains/Data/Player/IAsyncSerializationService.h"

struct PlayerDataSaveLocations {
    static constexpr const char* Game = "game";
    static constexpr const char* Replaced = "replaced-game"; // lost against another device's game
    static constexpr const char* Newer = "newer-game";       // the cloud's copy, for a start that can't read it
    // Files of older versions, no longer written:
    static constexpr const char* SketchBook = "SketchBook";
    static constexpr const char* Calendar = "Calendar";
    static constexpr const char* Notifications = "notifications";
    static constexpr const char* Store = "store";
    static constexpr const char* Timers = "timers";
    static constexpr const char* Tutorial = "tutorial";
    static constexpr const char* All[] = {Game,          Replaced, Newer,  SketchBook, Calendar,
                                          Notifications, Store,    Timers, Tutorial};
};

class IPersistentDataEraser {
public:
    virtual ~IPersistentDataEraser() = default;
    virtual void DeleteDataAt(const std::string& location) = 0;
    virtual void DeleteAll() = 0; // deletes everything that the game has saved on this device
};
class IPersistentDataAsyncWriter {
public:
    virtual ~IPersistentDataAsyncWriter() = default;
    virtual Task<SerializationOperationResult> SaveToAsync(const std::string& location, std::string bytes) = 0;
    virtual SerializationOperationResult SaveToAsyncOnExit(const std::string& location, std::string bytes) = 0;
};

// The player's files by location. Their names differ between development and release builds.
class IPersistentDataManager : public IPersistentDataEraser, public IPersistentDataAsyncWriter {
public:
    virtual GoodCopy LoadFrom(const std::string& location,
                              const std::function<void(const std::string& bytes)>& accept) = 0;
};

// Empty if there is no readable file.
template <class T>
std::optional<T> LoadRecordFrom(IPersistentDataManager& files, const std::string& location, GoodCopy* which = nullptr) {
    std::optional<T> record;
    auto found = files.LoadFrom(location, [&](const std::string& bytes) {
        record = FromBytes<T>(bytes);
        if constexpr (IMigrator<T>) record->Migrate();
    });
    if (!found) record.reset();
    if (which) *which = found;
    return record;
}
