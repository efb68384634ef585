/*
 * Asks the player for consent and announces the outcome. Both the startup step and Tick go through
 * Prepare, which runs GetUserConsent and then TellAnswer; AskAgain shows the form directly. Ask
 * turns the service's callbacks into a task with a time limit. The consent status isn't stored
 * here but read from the service each time.
 */
#include "Domains/Mediation/ConsentManager.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "ConsentManager";

namespace {
struct Answer { // the service's answer, which may never come
    bool IsThere = false;
    // Starts with a fault, so that a wait without an answer ends like an error.
    std::optional<ConsentFault> Fault = ConsentFault{0, "no answer"};
};
} // namespace

bool ConsentManager::DidConsent() const {
    return _service->Status() == ConsentStatus::Obtained || _service->Status() == ConsentStatus::NotRequired;
}

bool ConsentManager::HasVideos() const {
    // The comparison is strict: with a MinimumEpisodeRv of 3, episode 4 is the first with videos.
    return _episode->IsDataReady() &&
           _episode->CurrentEpisodeId() > _configuration->MediationConfiguration().MinimumEpisodeRv;
}

void ConsentManager::Tick(float) {
    // Done() keeps Tick from asking again while a question is still open.
    bool isDue = _asking.Done() && _service->Status() == ConsentStatus::Unknown && HasVideos();
    // The free moment is taken last, so that it isn't used up while another condition fails.
    if (isDue && _moment->Take(Interruption::Disturbs)) Prepare({}).Forget();
}

Task<bool> ConsentManager::Ask(Question question, float patience) {
    // Shared with the callback, because the service may still answer after the patience has run
    // out and this task has ended.
    auto answer = std::make_shared<Answer>();
    ((*_service).*question)([answer](const std::optional<ConsentFault>& fault) { *answer = {true, fault}; });
    co_await Until([answer] { return answer->IsThere; }, RealSeconds(patience));
    if (auto& fault = answer->Fault)
        LogWarning(Format("Error updating consent: %d - %s", fault->Code, fault->Message.c_str()), LogTag);
    co_return !answer->Fault;
}

Task<bool> ConsentManager::GetUserConsent() {
    static constexpr float ForTheService = 10;
    bool hasVideos = HasVideos(); // during a slow start, the game is loaded before the service answers
    if (!co_await Ask(&IConsent::Update, ForTheService)) co_return false;
    // It is too early for the form. The status stays Unknown, so Tick can ask once there are
    // videos.
    if (_service->Status() == ConsentStatus::Unknown && !hasVideos) co_return false;
    if (!co_await Ask(&IConsent::ShowFormIfRequired, ForThePlayer)) co_return false;
    auto status = EnumUtils<ConsentStatus>::GetDisplayName(_service->Status());
    LogInfo("User consent data gathered: " + status, LogTag);
    LogGameEvent("user_consent", {{"status", status}}, AnalyticsHandlerType::Mixpanel);
    co_return true;
}

Task<> ConsentManager::Prepare(Progress) {
    _asking = GetUserConsent();
    co_await _asking;
    // After a failed update or a postponed form the status can still be Unknown, and then there is
    // nothing to tell.
    if (_service->Status() != ConsentStatus::Unknown) TellAnswer();
}

Task<> ConsentManager::AskAgain() {
    if (co_await Ask(&IConsent::ShowForm, ForThePlayer)) TellAnswer();
}

void ConsentManager::TellAnswer() {
    LogGameEvent(DidConsent() ? "user_consent_given" : "user_consent_declined", {}, AnalyticsHandlerType::Mixpanel);
    OnConsentGathered();
}
