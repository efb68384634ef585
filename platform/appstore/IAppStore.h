#pragma once

// The app store that the game was installed from.
class IAppStore {
public:
    struct Update {
        bool IsAvailable = false;
        int Priority = 0; // from 3 on, the game installs the update before it starts
    };
    virtual ~IAppStore() = default;
    virtual Task<Update> FindUpdate() = 0;
    virtual Task<> InstallUpdate() = 0; // returns only if the update failed
    virtual Task<> AskForReview() = 0;  // opens the store's own page; throws if it can't be shown
};
