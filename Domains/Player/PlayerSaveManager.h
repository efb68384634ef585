#pragma once
#include "Domains/Data/Currency/IBalanceUpdates.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"

// Gathers wishes for a save. One save of everything answers them all, as soon as the most urgent wish has waited its
// interval since the last such save.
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
    double _lastSaveTime = -1e9; // on the clock that nobody sets
    bool _saveLock = false;
    Inject<IPlayerStateSaver> _stateSaver;
};
