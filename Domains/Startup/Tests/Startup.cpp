#include "Domains/Startup/Startup.h"
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Input/InputService.h"
#include "Domains/Location/ViewContainerService.h"
#include "Domains/Location/ViewLockService.h"
#include "Domains/Popups/PopupsResourcesConfiguration.h"
#include "Domains/Popups/Views/PopupManager.h"
#include "Domains/Startup/FirstScene.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Log.h"
#include "engine/scene/Button.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Tests/Helpers.h"
#include "engine/scene/Widgets/Label.h"

namespace {

enum class Trouble { None, Fails, Hangs, Late, Creeps }; // what happens at the first attempt. The next one works
using enum Trouble;

// A startup step with a fault.
class Troubled : public Service, public IStartupStep {
public:
    Troubled(StartupPhase phase, Trouble trouble, bool isNeeded)
        : _phase(phase), _trouble(trouble), _isNeeded(isNeeded) {}
    StartupPhase Phase() const override { return _phase; }
    std::string NeededBecause() const override { return _isNeeded ? "The key is missing" : ""; }
    Task<> Prepare(Progress progress) override {
        progress(0.5f, {});
        auto trouble = Begun++ ? None : _trouble;
        if (trouble == Fails) throw std::runtime_error("the lock jams");
        if (trouble == Late) co_await RealSeconds(12);
        while (trouble == Hangs && !IsFreed) co_await NextFrame();
        for (float part = 0.5f; trouble == Creeps; part += 0.0001f) {
            progress(part, {});
            co_await RealSeconds(1);
        }
        ++Done;
    }
    int Begun = 0, Done = 0;
    bool IsFreed = false;

private:
    StartupPhase _phase;
    Trouble _trouble;
    bool _isNeeded;
};

struct Network : Owner, INetworkingService {
    bool IsThere = true;
    std::string Error;
    bool HasNetwork() const override { return IsThere; }
    ::ConnectionType CurrentConnectionType() const override { return {}; }
    const std::string& LastError() const override { return Error; }
    void ForceVerification() override {}
};

struct Statistics : Owner, IEventLogger {
    std::vector<std::string> Events;
    void LogEvent(const std::string& name, const std::vector<AnalyticsParameter>&) override { Events.push_back(name); }
};

struct NoPlayer : Owner, IPlayerDataLoader {
    void SetPlayerId(const std::string&) override {}
    void SetPlayerGoogleAdId(const std::string&) override {}
    Task<> LoadPlayerGameState() override { co_return; }
    void SetGameLoadStartTimestamp(int64_t) override {}
    void TryReportGameLoadingTime() override {}
};

struct TestSplash : Component, IStartupVisualReporter {
    void ReportProgress(float progress, const std::string&, bool) override {
        Falls |= progress < Shown;
        Shown = progress;
    }
    void HandleStartupSequenceFinished() override { IsFinished = true; }
    float Shown = 0;
    bool Falls = false, IsFinished = false;
};
COMPONENT(TestSplash)

// Starts the game with real popups.
struct Start {
    TestContent Content;
    Services Scope;
    LogCatcher Log;
    ::Network Network;
    ::Statistics Statistics;
    NoPlayer Player;
    Troubled& Step; // the last of the added steps
    Ref<TestSplash> Screen;
    float Seconds = 0;

    Start(const std::vector<StartupPhase>& phases, Trouble trouble, bool isNeeded, bool hasNetwork = true)
        : Step(AddSteps(phases, trouble, isNeeded)) {
        ContentFolders::Set({Content.Folder, OTTILIE_SOURCE "/content"});
        Content.Scene("Start", "<object><Canvas/><TestSplash/>"
                               "<object stretch='1 1'><ViewContainer containerType='Popups'/></object></object>");
        Content.Template("popups/GeneralError",
                         "<object name='error'><GenericErrorPopup panel='' titleText='title' messageText='message' "
                         "closeButton='close'/><object name='title'><Label/></object><object name='message'><Label/>"
                         "</object><object name='close'><Button/></object></object>");
        Network.IsThere = hasNetwork;
        Scope.Offer<INetworkingService>(Network);
        Scope.Offer<IEventLogger>(Statistics);
        Scope.Offer<IPlayerDataLoader>(Player);
        Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
        Scope.Add<InputService, IInputService>();
        Scope.Add<ViewContainerService, IViewContainerService>();
        Scope.Add<ViewLockService, IViewLockService>();
        Scope.Add<PopupsResourcesConfiguration, IPopupsAssetsProvider>();
        Scope.Add<PopupManager, IPopupManager>();
        auto& startup = Scope.Add<Startup>();
        Scope.Start();
        Scenes::Enter("Start");
        RunFrames(1);
        Screen = Scenes::Root()->Get<TestSplash>();
        startup.StartGame(Screen).Forget();
    }
    ~Start() { World::DestroyAll(); }
    Troubled& AddSteps(const std::vector<StartupPhase>& phases, Trouble trouble, bool isNeeded) {
        Troubled* last = nullptr;
        for (auto phase : phases) last = &Scope.Add<Troubled, IStartupStep>(phase, trouble, isNeeded);
        return *last;
    }

    bool EndsWithin(float seconds) {
        for (float until = Seconds + seconds; Seconds < until && !Screen->IsFinished; Seconds += 1 / 60.f) RunFrames(1);
        return Screen->IsFinished;
    }
    bool Tells(const std::string& text) {
        auto labels = World::Root().All<Label>();
        return std::ranges::any_of(
            labels, [&](auto& label) { return label->GetObject().ActiveInTree() && label->Text() == text; });
    }
    void CloseError() { World::Root().Find<Button>("error/close")->Click(); }
};

} // namespace

TEST_CASE("whatever happens in a phase of the start, players can play, or read the reason and try again") {
    for (auto phase : EnumUtils<StartupPhase>::GetValues())
        for (auto trouble : {None, Fails, Hangs, Late})
            for (bool isNeeded : {false, true}) {
                CAPTURE(EnumUtils<StartupPhase>::GetDisplayName(phase));
                CAPTURE(int(trouble));
                CAPTURE(isNeeded);
                Start game({phase}, trouble, isNeeded);
                bool offers = phase == StartupPhase::PersonalOffers || phase == StartupPhase::PapOffers;
                bool content = phase >= StartupPhase::AddressablesDownload && phase < StartupPhase::PersonalOffers;
                if (!isNeeded) {
                    CHECK(game.EndsWithin(content ? 181 : offers ? 6 : 11));
                    CHECK(game.Step.Done == (trouble == None || (trouble == Late && content)));
                    if (trouble == Late) RunFrames(13 * 60);
                    CHECK(game.Step.Done == (trouble == None || trouble == Late)); // late steps end during the game
                } else if (trouble == None) CHECK(game.EndsWithin(0.1f));
                else {
                    CHECK_FALSE(game.EndsWithin(11));
                    CHECK(game.Tells("The key is missing"));
                    game.Step.IsFreed = true;
                    if (trouble == Fails) game.CloseError();
                    CHECK(game.EndsWithin(3));
                    CHECK(game.Step.Begun == (trouble == Fails ? 2 : 1)); // a step that still runs isn't started again
                    CHECK(game.Step.Done == 1);
                }
                CHECK(game.Screen->Shown == 1);
                CHECK_FALSE(game.Screen->Falls);
            }
}

TEST_CASE("statistics report a failed sign-in as a failure, never as a login, and a start without network as a start") {
    for (auto trouble : {None, Fails, Hangs})
        for (bool hasNetwork : {true, false}) {
            CAPTURE(int(trouble));
            Start game({StartupPhase::Authentication}, trouble, false, hasNetwork);
            CHECK(game.EndsWithin(11));
            auto reports = [&](const char* event) { return std::ranges::count(game.Statistics.Events, event); };
            CHECK(reports("user_login") == (trouble == None));
            CHECK(reports("user_sign_in_failed") == (trouble != None));
            CHECK(reports("boot_no_network") == !hasNetwork);
            CHECK(reports("boot_sequence_start") == 1);
            CHECK(game.Log.Count("error") == 0); // the game can do without the step
        }
}

TEST_CASE("a server that doesn't answer costs ten seconds, a missing network two, however many phases want one") {
    for (bool hasNetwork : {true, false}) {
        Start game({StartupPhase::FirebaseInit, StartupPhase::Authentication, StartupPhase::MediationInit}, Hangs,
                   false, hasNetwork);
        CHECK(game.EndsWithin(hasNetwork ? 10.2f : 2.2f));
        CHECK(game.Seconds > (hasNetwork ? 9.8f : 1.8f));
    }
    Start slow({StartupPhase::AddressablesDownload, StartupPhase::PersonalOffers, StartupPhase::PapOffers}, Hangs,
               false);
    CHECK(slow.EndsWithin(181)); // content may take longer
    Start creeping({StartupPhase::AddressablesDownload}, Creeps, false);
    CHECK(creeping.EndsWithin(16));
}

TEST_CASE("the game begins in the studio only if the first lessons are done and the calendar has a present") {
    struct Calendar : ICalendarDataProvider {
        bool First, Present;
        Calendar(bool first, bool present) : First(first), Present(present) {}
        bool IsFirstTime() const override { return First; }
        bool CanShowCalendar() const override { return Present; }
        bool DidCollectToday() const override { return !Present; }
        int32_t TimesCalendarOpened() const override { return 0; }
        DateTime NextDayTime() const override { return {}; }
    };
    for (int bits = 0; bits < 8; ++bits) {
        bool first = bits & 1, present = bits & 2, finished = bits & 4;
        auto expected = bits == 6 ? SceneType::LobbyScene : SceneType::BoardScene;
        CHECK(FirstScene(Calendar(first, present), finished, NotificationType::RewardCalendar) == expected);
        CHECK(FirstScene(Calendar(first, present), finished, NotificationType::FullCases) == SceneType::BoardScene);
    }
}
