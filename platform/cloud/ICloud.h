#pragma once

// One player in the cloud: the documents of the saved game, the values of the game's makers, and what he did. Every
// call waits for its answer, so it belongs on a worker thread, and on one at a time.
class ICloud {
public:
    using Texts = std::map<std::string, std::string>; // by name
    // Failed: nobody knows what the cloud holds. Ask again later; nothing may be overwritten or begun anew.
    enum class Answer { Done, None, Conflict, Failed };

    virtual ~ICloud() = default;
    virtual bool SignIn(const std::string& secret) = 0; // whoever knows the secret is this player
    virtual std::string PlayerId() const = 0;

    virtual Answer Load(Texts& documents) = 0;
    // Replaces these documents, all or none. Conflict: another device has saved since the last load or save here; load
    // first. After Failed the next save must bring these documents again.
    virtual Answer Save(const Texts& changed) = 0;
    virtual Answer Delete() = 0; // after a load

    virtual Answer LoadValues(Texts& values) = 0;

    // A log that only grows. None: nobody gathers events. Conflict: there is something at that place already.
    virtual Answer CountEvents(const std::string& log, int64_t& bytes) = 0; // that are there
    virtual Answer SendEvents(const std::string& log, int64_t start, const std::string& lines) = 0;

    virtual void GiveUp() = 0; // from any thread: the running call fails at once, and so do all later ones
};
