#include "Domains/Mediation/ConsentManager.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "ConsentManager";

namespace {
struct Answer { // of the service, should it come
    bool IsThere = false;
    std::optional<ConsentFault> Fault;
};
} // namespace

static std::pair<std::shared_ptr<Answer>, IConsent::Done> Ask() {
    auto answer = std::make_shared<Answer>();
    return {answer, [answer](const std::optional<ConsentFault>& fault) { *answer = {true, fault}; }};
}

static bool Failed(const Answer& answer) {
    if (answer.IsThere && !answer.Fault) return false;
    auto fault = answer.Fault.value_or(ConsentFault{0, "no answer"});
    LogWarning(Format("Error updating consent: %d - %s", fault.Code, fault.Message.c_str()), LogTag);
    return true;
}

bool ConsentManager::DidConsent() const {
    return _service->Status() == ConsentStatus::Obtained || _service->Status() == ConsentStatus::NotRequired;
}

Task<bool> ConsentManager::GetUserConsent() {
    static constexpr float ForTheService = 10, ForThePlayer = 600;
    auto [updated, whenUpdated] = Ask();
    _service->Update(whenUpdated);
    co_await Until([updated] { return updated->IsThere; }, RealSeconds(ForTheService));
    if (Failed(*updated)) co_return false;
    auto [dismissed, whenDismissed] = Ask();
    _service->ShowFormIfRequired(whenDismissed);
    co_await Until([dismissed] { return dismissed->IsThere; }, RealSeconds(ForThePlayer));
    if (Failed(*dismissed)) co_return false;
    auto status = EnumUtils<ConsentStatus>::GetDisplayName(_service->Status());
    LogInfo("User consent data gathered: " + status, LogTag);
    LogGameEvent("user_consent", {{"status", status}}, AnalyticsHandlerType::Mixpanel);
    co_return true;
}

Task<> ConsentManager::Prepare(Progress) {
    co_await GetUserConsent();
    LogGameEvent(DidConsent() ? "user_consent_given" : "user_consent_declined", {}, AnalyticsHandlerType::Mixpanel);
    OnConsentGathered();
}
