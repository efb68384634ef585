#pragma once
#include "Domains/Cloud/FirebaseAuthManager.h"
#include "Domains/Data/Mediation/IConsentManager.h"

#include <filesystem>

// With the player's consent, sends the new lines of the event logs. The cloud reports how much of each log it has, so
// every event arrives once and in order, even after a lost answer or a crash.
class EventUpload : public Service {
public:
    void Tick(float seconds) override;
    void Dispose() override { Send(); }

private:
    using Sent = std::map<std::string, int64_t>; // bytes of each log that the cloud has; -1: ask it
    void Send();
    static bool SendLog(ICloud& cloud, const std::filesystem::path& path, Sent& sent);

    static constexpr double Interval = 300; // seconds
    double _lastTime = 0;
    std::shared_ptr<Sent> _sent = std::make_shared<Sent>(); // for the cloud's thread
    Inject<FirebaseAuthManager> _account;
    Inject<IConsentManager> _consent;
};
