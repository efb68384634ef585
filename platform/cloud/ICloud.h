#pragma once

// One player's data in the cloud: the documents of the saved game, remote values, and events. Each call waits for its
// answer. Call it from worker threads only, and from one at a time.
class ICloud {
public:
    using Texts = std::map<std::string, std::string>; // by name
    // Failed: the contents of the cloud are unknown. Try again later, and don't overwrite anything.
    enum class Answer { Done, None, Conflict, Failed };

    virtual ~ICloud() = default;
    virtual bool SignIn(const std::string& secret) = 0; // the secret identifies the player
    virtual std::string PlayerId() const = 0;

    virtual Answer Load(Texts& documents) = 0;
    // Replaces all of these documents, or none. Conflict: another device has saved since the last load or save here, so
    // load first. After Failed, include the same documents in the next save.
    virtual Answer Save(const Texts& changed) = 0;
    virtual Answer Delete() = 0; // only works after a Load

    virtual Answer LoadValues(Texts& values) = 0;

    // A log only grows. None: this cloud collects no events. Conflict: the cloud already has events at this position.
    virtual Answer CountEvents(const std::string& log, int64_t& bytes) = 0; // how much of the log the cloud has
    virtual Answer SendEvents(const std::string& log, int64_t start, const std::string& lines) = 0;

    virtual void GiveUp() = 0; // lets the current call and all later ones fail at once. Any thread may call it
};
