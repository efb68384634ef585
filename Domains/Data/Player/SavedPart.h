#pragma once
#include "Domains/Data/Common/IBaseSaveData.h"
#include "Domains/Data/Player/SavedRecords.h"
#include "engine/core/Log.h"

using SavedParts = std::map<std::string, std::string>; // texts by name. Parts of a newer game are kept

// Lists all records for which the program contains a call of SetPart, even if nothing has called it yet.
inline constinit std::vector<void (*)(RecordLists&)> ListsOfParts;
template <class Record> inline const bool IsPartListed = (ListsOfParts.push_back(&ListRecordsIn<Record>), true);

template <class Record> void SetPart(SavedParts& parts, const Record& record) {
    (void)IsPartListed<Record>;
    parts[Record::SavedAs] = ToJson(record);
}

class ISavedPart {
public:
    virtual ~ISavedPart() = default;
    virtual void LoadPart(const SavedParts& parts) = 0;
    virtual void SavePart(SavedParts& parts) const = 0;
};

// For a feature that saves a record of its own:
//     struct DailyTipSaveData {
//         static constexpr const char* SavedAs = "tip"; // its name, for ever
//         int32_t LastTip = 0;
//         FIELDS(LastTip)
//     };
//     class DailyTips : public Service, public SavedPart<DailyTipSaveData> { ... ++_saved.LastTip; ... };
//     services.Add<DailyTips, ISavedPart>();
// The record is part of the saved game, so after a change call IPlayerSaveManager::SaveProgress.
template <class Record> class SavedPart : public ISavedPart {
public:
    void LoadPart(const SavedParts& parts) final {
        auto found = parts.find(Record::SavedAs);
        _saved = {};
        _isReadable = true;
        try {
            if (found != parts.end()) _saved = FromSavedJson<Record>(found->second);
        } catch (const FormatError& fault) {
            LogWarning(std::string(Record::SavedAs) + " is left as it is: " + fault.what(), "SavedPart");
            _isReadable = false;
        }
        if constexpr (IMigrator<Record>) _saved.Migrate();
        Loaded();
    }
    void SavePart(SavedParts& parts) const final {
        if (_isReadable) SetPart(parts, _saved);
    }

protected:
    virtual void Loaded() {} // called before other features get their records
    Record _saved;

private:
    bool _isReadable = true;
};
