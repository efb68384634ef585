#include "Domains/Mediation/MaxMediationManager.h"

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
    _nextTry = After(RealSeconds(PatienceSeconds), [this] { TryToStart(); });
    _ads->StartFor(_userId);
}

void MaxMediationManager::TrySetupAds() {
    if (!_isInitialized) return;
    for (auto* handler : _adUnitHandlers) handler->Init();
    for (auto* handler : _adUnitHandlers) handler->Setup();
}

void MaxMediationManager::DisableAds() {
    for (auto* handler : _adUnitHandlers) handler->DisableAds();
}
