#include "Domains/Startup/Startup.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "Startup";
static constexpr float WithNetwork = 10, WithoutNetwork = 2; // seconds that all phases together wait for servers
static constexpr float ForTheTime = 2, ForContent = 180, ForOffers = 5, ForNeeded = 10;
// In so many seconds, the download has to progress by LeastStep.
static constexpr float LongestPause = 15, LeastStep = 0.005f;

// ---- the statistics of each phase

namespace {
struct PhaseEvents {
    std::string Begin, End, Failure, TimeOut; // empty: no event
};
} // namespace

static PhaseEvents EventsOf(StartupPhase phase) {
    using enum StartupPhase;
    switch (phase) {
    case NetworkConnection: return {.Failure = "boot_no_network"};
    case TimeSync: return {.Begin = "boot_sequence_start", .Failure = "ntp_sync_failed"};
    case FirebaseInit: return {.Failure = "firebase_init_failed"};
    case UserConsent: return {.Begin = "splash_screen"};
    case Authentication: return {.Begin = "perform_login_steps", .End = "user_login", .Failure = "user_sign_in_failed"};
    case GameStateLoad: return {.Begin = "load_game_state", .End = "game_state_loaded"};
    case AddressablesDownload:
        return {.Begin = "game_assets_loading_addressables",
                .Failure = "addressables_loading_failed",
                .TimeOut = "addressables_loading_timeout"};
    case StoryAssets: return {.Begin = "game_assets_loading_dialogs"};
    case PersonalOffers: return {.Begin = "game_assets_loading_po"};
    case PapOffers: return {.Begin = "game_assets_loading_pap"};
    case CommonUI: return {.Begin = "game_assets_loading_common_ui"};
    case GridItems: return {.Begin = "game_assets_board_items"};
    case InAppStoreInit: return {.Begin = "loading_in_app_store", .Failure = "in_app_store_init_failed"};
    case SceneTransition: return {.Begin = "game_assets_loading_complete"};
    default: return {};
    }
}

static std::string NameOf(StartupPhase phase) { return EnumUtils<StartupPhase>::GetDisplayName(phase); }

static void LogPhaseEvent(const std::string& name) {
    static constexpr std::string_view productOnly[] = {"boot_no_network", "splash_screen", "firebase_init_failed",
                                                       "user_sign_in_failed"};
    if (name.empty()) return;
    if (std::ranges::count(productOnly, name)) LogGameEvent(name, {}, AnalyticsHandlerType::Mixpanel);
    else LogGameEvent(name);
}

// ---- the phases

Task<> Startup::StartGame(Ref<IStartupVisualReporter> visualReporter) {
    LogInfo("Starting game startup sequence", LogTag);
    _progressCoordinator.emplace(visualReporter);
    _waited = _waitedForContent = 0;
    for (auto phase : EnumUtils<StartupPhase>::GetValues()) co_await RunPhase(phase);
    if (visualReporter) visualReporter->HandleStartupSequenceFinished();
}

Task<> Startup::RunPhase(StartupPhase phase) {
    _progressCoordinator->StartPhase(phase);
    if (phase == StartupPhase::UserConsent) _playerDataLoader->SetGameLoadStartTimestamp(Clocks::UncorrectedNow());
    if (phase == StartupPhase::AddressablesDownload) LogPhaseEvent("game_assets_loading_start");
    LogPhaseEvent(EventsOf(phase).Begin);
    if (phase == StartupPhase::NetworkConnection) co_await AwaitNetwork();
    bool done = true;
    for (auto* step : Services::All<IStartupStep>())
        if (step->Phase() == phase) done &= co_await RunStep(step);
    if (done) LogPhaseEvent(EventsOf(phase).End);
    _progressCoordinator->CompletePhase(phase);
}

Task<> Startup::AwaitNetwork() {
    auto there = [this] { return _networkingService->HasNetwork(); };
    if (there()) co_return;
    _networkingService->ForceVerification();
    if (co_await Until(there, RealSeconds(WithoutNetwork))) co_return;
    _waited = WithoutNetwork;
    LogPhaseEvent(EventsOf(StartupPhase::NetworkConnection).Failure);
}

Task<bool> Startup::Begin(IStartupStep* step) {
    _advanced = {0, Clocks::Now(Clock::Real)};
    auto phase = step->Phase();
    auto report = [this, phase](float part, const std::string& message) {
        if (part >= _advanced.Part + LeastStep) _advanced = {part, Clocks::Now(Clock::Real)};
        _progressCoordinator->ReportPhaseProgress(phase, part, message.empty() ? std::nullopt : std::optional(message));
    };
    try {
        co_await step->Prepare(report);
        co_return true;
    } catch (const std::exception& failure) {
        auto level = step->NeededBecause().empty() ? LogLevel::Warning : LogLevel::Error;
        Log(level, NameOf(phase) + " failed: " + failure.what(), LogTag);
        co_return false;
    }
}

Task<bool> Startup::RunStep(IStartupStep* step) {
    auto phase = step->Phase();
    auto needed = step->NeededBecause();
    auto events = EventsOf(phase);
    for (;;) {
        auto work = Begin(step);
        while (!co_await EndsInTime(work, phase, !needed.empty())) {
            LogWarning(NameOf(phase) + " takes too long", LogTag);
            LogPhaseEvent(events.TimeOut.empty() ? events.Failure : events.TimeOut);
            if (needed.empty()) co_return false;
            co_await TellPlayer(needed, [work] { return work.Done(); });
        }
        if (co_await work) co_return true;
        LogPhaseEvent(events.Failure);
        if (needed.empty()) co_return false;
        co_await TellPlayer(needed, [] { return false; });
    }
}

// ---- waiting

static bool BringsContent(StartupPhase phase) {
    return phase >= StartupPhase::AddressablesDownload && phase <= StartupPhase::PapOffers;
}

float Startup::Patience(StartupPhase phase) const {
    if (!_networkingService->HasNetwork()) return WithoutNetwork - _waited;
    bool bringsOffers = phase == StartupPhase::PersonalOffers || phase == StartupPhase::PapOffers;
    if (BringsContent(phase)) return std::min(bringsOffers ? ForOffers : ForContent, ForContent - _waitedForContent);
    return std::min(phase == StartupPhase::TimeSync ? ForTheTime : WithNetwork, WithNetwork - _waited);
}

Task<bool> Startup::EndsInTime(Task<bool> work, StartupPhase phase, bool isNeeded) {
    double begun = Clocks::Now(Clock::Real);
    auto waits = [begun] { return float(Clocks::Now(Clock::Real) - begun); };
    auto stands = [=, this] {
        return BringsContent(phase) && Clocks::Now(Clock::Real) - _advanced.Time > LongestPause;
    };
    co_await Until([=, this] { return work.Done() || stands() || waits() >= (isNeeded ? ForNeeded : Patience(phase)); },
                   RealSeconds(ForContent));
    bool forContent = BringsContent(phase) && _networkingService->HasNetwork();
    if (forContent) _waitedForContent += waits();
    else if (!isNeeded) _waited += waits();
    co_return work.Done();
}

// Shows the message until the player closes it or the step has ended.
Task<> Startup::TellPlayer(std::string message, std::function<bool()> isOver) {
    static constexpr auto Type = PopupType::GeneralError;
    _popupManager->PresentAbove(Type, std::make_shared<GenericPopupData>(message, "Oh dear"));
    while (!isOver() && _popupManager->IsPresentingPopupOfType(Type)) co_await NextFrame();
    _popupManager->ClosePopup(Type);
    co_await RealSeconds(0.5f); // the popup fades, and the failed step gets a moment before the next try
}
