#pragma once
#include "Domains/Cloud/FirebaseAuthManager.h"
#include "Domains/Data/Mediation/IConsentManager.h"

#include <filesystem>

// With the player's consent, sends the new lines of the event logs. The cloud reports how much of each log it has, so
// every event arrives once and in order, even after a lost answer or a crash. Events from before a refusal was taken
// back never leave the device.
class EventUpload : public Service {
public:
    void Start() override;
    void Tick(float seconds) override;
    void Dispose() override { Send(); }

private:
    using Lengths = std::map<std::string, int64_t>; // by log: how many bytes it has
    void OnConsentGathered();
    void Send();
    static bool SendLog(ICloud& cloud, const std::filesystem::path& path, Lengths& sent, const Lengths& withheld);

    static constexpr double Interval = 300; // seconds
    double _lastTime = 0;
    bool _hasRefused = false;                                     // whether the player's last answer about ads was no
    std::shared_ptr<Lengths> _sent = std::make_shared<Lengths>(); // only the cloud's thread uses it. -1: not known yet
    Inject<FirebaseAuthManager> _account;
    Inject<IConsentManager> _consent;
};
