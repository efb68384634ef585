#include "Domains/Networking/NetworkingService.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "NetworkingService";
static constexpr float MaxVerificationTime = 10, MayComeBack = 2; // seconds

static bool IsLost(ReachabilityStatus status) {
    return status == ReachabilityStatus::Offline || status == ReachabilityStatus::Error;
}

void NetworkingService::Start() {
    _currentStatus = _verifier->Status();
    Listen(_verifier->StatusChanged, &NetworkingService::OnStatusChanged);
    LogInfo("Initially selected method: " + _verifier->Method(), LogTag);
    ValidateAtStart().Forget();
}

Task<> NetworkingService::ValidateAtStart() {
    bool isThere = co_await Until([this] { return HasNetwork(); }, GameSeconds(MaxVerificationTime));
    if (!isThere && !IsLost(_currentStatus)) co_await TellPlayer(); // OnStatusChanged has already reported a loss
}

void NetworkingService::OnStatusChanged(ReachabilityStatus status) {
    auto before = std::exchange(_currentStatus, status);
    _lastError = _verifier->LastError();
    if (IsLost(status)) {
        if (!_lastError.empty()) LogWarning("Network Error: " + _lastError, LogTag);
        if (!IsLost(before)) TellPlayer().Forget();
    } else if (status == ReachabilityStatus::Verified && before != status) {
        LogInfo("Network Available", LogTag);
        _popupManager->ClosePopup(PopupType::NetworkError);
    }
    OnNetworkStatusChanged(HasNetwork());
}

Task<> NetworkingService::TellPlayer() {
    while (_scene->CurrentScene() <= SceneType::SplashScreen) co_await NextFrame(); // popups would close with it
    co_await GameSeconds(MayComeBack);
    if (HasNetwork()) co_return;
    auto data = std::make_shared<GenericPopupData>("NO INTERNET CONNECTION", "", [self = Ref(this)] {
        if (self) self->ForceVerification();
    });
    _popupManager->PresentPopup(PopupType::NetworkError, data, 50, PopupPresentationMode::AdditiveSingle);
}
