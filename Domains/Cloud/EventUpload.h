#pragma once
#include "Domains/Cloud/FirebaseAuthManager.h"
#include "Domains/Data/Mediation/IConsentManager.h"

#include <filesystem>

// With the player's consent, sends what the logs of events have grown by. The cloud says how much of them it has, so
// each line arrives once and in its place, whatever happened to the line, the answer or the game.
class EventUpload : public Service {
public:
    void Tick(float seconds) override;
    void Dispose() override { Send(); }

private:
    using Sent = std::map<std::string, int64_t>; // bytes by log; -1: the cloud has to be asked
    void Send();
    static bool SendLog(ICloud& cloud, const std::filesystem::path& path, Sent& sent);

    static constexpr double Interval = 300; // seconds
    double _lastTime = 0;
    std::shared_ptr<Sent> _sent = std::make_shared<Sent>(); // for the cloud's thread
    Inject<FirebaseAuthManager> _account;
    Inject<IConsentManager> _consent;
};
