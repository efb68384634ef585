#pragma once

// Gets a record of the saved game and changes it in place while the game runs. The record never moves:
//     services.Add<GiftsDataProvider, IGiftsDataProvider, ISavedDataLoader<GiftsSaveData>>();
template <class Record> class ISavedDataLoader {
public:
    virtual ~ISavedDataLoader() = default;
    virtual void LoadSavedData(Record& record) = 0;
};

// Called before every save. A service that keeps its data outside of the record, as the board does, copies it there
// now.
class ISavedDataUpdater {
public:
    virtual ~ISavedDataUpdater() = default;
    virtual void UpdateSavedData() = 0;
};
