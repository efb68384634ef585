#pragma once

// Whoever keeps a record of the saved state while the game runs. The record is changed in place and never moves:
//     services.Add<GiftsDataProvider, IGiftsDataProvider, ISavedDataLoader<GiftsSaveData>>();
template <class Record> class ISavedDataLoader {
public:
    virtual ~ISavedDataLoader() = default;
    virtual void LoadSavedData(Record& record) = 0;
};

// Asked before every save: whoever keeps live objects beside its record writes them into it now, as the board does.
class ISavedDataUpdater {
public:
    virtual ~ISavedDataUpdater() = default;
    virtual void UpdateSavedData() = 0;
};
