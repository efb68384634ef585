#pragma once

ENUM(SavePriority, Low, Medium, High, Critical)

// Features never write files. After changing something that is saved, they request a save here.
class IPlayerSaveManager {
public:
    virtual ~IPlayerSaveManager() = default;
    // Requests with the same reason count once.
    virtual void SaveProgress(SavePriority priority, const std::string& reason, bool withRemote = true) = 0;
    virtual void ToggleSaveLock(bool locked) = 0; // while locked, nothing is saved
    virtual bool IsSaveLocked() const = 0;
};

class IPlayerStateSaver {
public:
    virtual ~IPlayerStateSaver() = default;
    Event<bool> Saved;                              // fires after each attempt. False: writing failed
    virtual bool SaveProgress(bool withRemote) = 0; // saves everything at once; false: not possible now
    // Ends once the game is on the disk, and also sends it to the cloud at once. False: writing failed.
    virtual Task<bool> SaveNow() = 0;
    // Applies a change that doesn't count as playing: a present, an earned reward, a late payment. Otherwise only
    // looking at an old game would make it newer than the one on another device.
    virtual void ChangeUnplayed(const std::function<void()>& change) = 0;
};
