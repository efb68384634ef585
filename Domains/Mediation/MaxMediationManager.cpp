#include "Domains/Mediation/MaxMediationManager.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "engine/core/Log.h"

void MaxMediationManager::Start() {
    Listen(_ads->Started, [this] {
        if (std::exchange(_isInitialized, true)) return;
        _nextTry.Stop();
        Initialized();
    });
}

void MaxMediationManager::InitializeAdManagerWithUser(const std::string& userId) {
    _userId = userId;
    if (!_isInitialized) TryToStart();
}

void MaxMediationManager::TryToStart() {
    static constexpr float PatienceSeconds = 60;
    _nextTry.Stop();
    _nextTry = After(RealSeconds(PatienceSeconds), [this] { TryAgain(); });
    _ads->StartFor(_userId);
}

void MaxMediationManager::TryAgain() {
    if (!std::exchange(_hasFailed, true)) {
        LogWarning("Failed to initialize Mediation", "MaxMediationManager");
        LogGameEvent("mediation_init_failed");
    }
    TryToStart();
}

void MaxMediationManager::TrySetupAds() {
    if (!_isInitialized) return;
    for (auto* handler : _adUnitHandlers) handler->Init();
    for (auto* handler : _adUnitHandlers) handler->Setup();
}

void MaxMediationManager::DisableAds() {
    for (auto* handler : _adUnitHandlers) handler->DisableAds();
}
