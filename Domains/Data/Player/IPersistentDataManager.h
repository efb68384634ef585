#pragma once
#include "Domains/Data/Common/IBaseSaveData.h"
#include "Domains/Data/Player/IAsyncSerializationService.h"

struct PlayerDataSaveLocations {
    static constexpr const char* Game = "game";
    static constexpr const char* Replaced = "replaced-game"; // had to give way to another device's
    static constexpr const char* Newer = "newer-game";       // another device's, for a start without the cloud
    // Files of older games, which nobody writes any more:
    static constexpr const char* SketchBook = "SketchBook";
    static constexpr const char* Calender = "Calendar";
    static constexpr const char* Notifications = "notifications";
    static constexpr const char* Store = "store";
    static constexpr const char* Timers = "timers";
    static constexpr const char* Tutorial = "tutorial";
    static constexpr const char* All[] = {Game,          Replaced, Newer,  SketchBook, Calender,
                                          Notifications, Store,    Timers, Tutorial};
};

class IPersistantDataErasor {
public:
    virtual ~IPersistantDataErasor() = default;
    virtual void DeleteDataAt(const std::string& location) = 0;
    virtual void DeleteAll() = 0; // all that the game keeps on this device
};
class IPersistantDataAsyncWriter {
public:
    virtual ~IPersistantDataAsyncWriter() = default;
    virtual Task<SerializationOperationResult> SaveToAsync(const std::string& location, std::string bytes) = 0;
    virtual SerializationOperationResult SaveToAsyncOnExit(const std::string& location, std::string bytes) = 0;
};

// The player's files by location, with a name of their own in every build environment.
class IPersistentDataManager : public IPersistantDataErasor, public IPersistantDataAsyncWriter {
public:
    virtual GoodCopy LoadFrom(const std::string& location,
                              const std::function<void(const std::string& bytes)>& accept) = 0;
};

// Nothing when there is no readable file.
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
