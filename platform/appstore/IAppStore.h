#pragma once

// The shop that the game was installed from.
class IAppStore {
public:
    struct Update {
        bool IsAvailable = false;
        int Priority = 0; // from 3 on the game asks for it before it starts
    };
    virtual ~IAppStore() = default;
    virtual Task<Update> FindUpdate() = 0;
    virtual Task<> InstallUpdate() = 0; // comes back only when it didn't work
    virtual Task<> AskForReview() = 0;  // the shop's own page; throws when it can't be shown
};
