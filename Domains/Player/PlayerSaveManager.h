#pragma once
#include "Domains/Data/Currency/IBalanceUpdates.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"

// Collects requests to save. One save of the whole game answers them all. It starts once the interval of the most
// urgent request has passed since the last save.
class PlayerSaveManager : public Service, public IPlayerSaveManager {
public:
    void Start() override;
    void Tick(float seconds) override;
    void SaveProgress(SavePriority priority, const std::string& reason, bool withRemote) override;
    void ToggleSaveLock(bool locked) override { _saveLock = locked; }
    bool IsSaveLocked() const override { return _saveLock; }

private:
    struct SaveRequest {
        SavePriority Priority{};
        std::string Reason;
    };
    void OnCurrencyUpdated(CurrencyType currency, int32_t delta);

    std::vector<SaveRequest> _saveQueue;
    double _lastSaveTime = -1e9;
    bool _saveLock = false;
    Inject<IPlayerStateSaver> _stateSaver;
};
