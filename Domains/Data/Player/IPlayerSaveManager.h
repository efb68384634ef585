#pragma once

ENUM(SavePriority, Low, Medium, High, Critical)

// Features never write files: whoever changed something that lasts asks for a save.
class IPlayerSaveManager {
public:
    virtual ~IPlayerSaveManager() = default;
    // The reason only tells repeats apart: the same one waits once.
    virtual void SaveProgress(SavePriority priority, const std::string& reason, bool withRemote = true) = 0;
    virtual void ToggleSaveLock(bool locked) = 0; // while locked nothing is saved at all
    virtual bool IsSaveLocked() const = 0;
};

class IPlayerStateSaver {
public:
    virtual ~IPlayerStateSaver() = default;
    Event<bool> Saved;                              // after each attempt; false: the disk did not take it
    virtual bool SaveProgress(bool withRemote) = 0; // everything, at once; false: not now
    virtual Task<bool> SaveNow() = 0;               // ends when the disk has it; false: it has not
    // For what players get without playing: a reward that they forgot, a late payment. The game counts as newer than
    // another device's only if it was played.
    virtual void ChangeUnplayed(const std::function<void()>& change) = 0;
};
