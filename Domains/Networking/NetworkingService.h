#pragma once
#include "Domains/Data/Networking/INetworkingService.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "platform/network/IReachabilityVerifier.h"

// Watches the verifier, and shows a popup if the network stays away.
class NetworkingService : public Service, public INetworkingService {
public:
    void Start() override;
    bool HasNetwork() const override { return _verifier->Status() == ReachabilityStatus::Verified; }
    ::ConnectionType CurrentConnectionType() const override { return _verifier->ConnectionType(); }
    const std::string& LastError() const override { return _lastError; }
    void ForceVerification() override { _verifier->Verify(); }

private:
    Task<> ValidateAtStart();
    void OnStatusChanged(ReachabilityStatus status);
    Task<> TellPlayer();

    ReachabilityStatus _currentStatus = ReachabilityStatus::PendingVerification;
    std::string _lastError;
    Inject<IReachabilityVerifier> _verifier;
    Inject<IPopupManager> _popupManager;
    Inject<ISceneDataProvider> _scene;
};
