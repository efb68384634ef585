#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/IVersion.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Notifications/INotificationSystem.h"
#include "Domains/Data/Scene/SceneTypeExtensions.h"
#include "Domains/Data/Startup/IVisualProgressReporter.h"
#include "Domains/Data/Widgets/SliderWithParticles.h"
#include "Domains/Scene/Views/SceneTransitionView.h"
#include "Domains/Startup/FirstScene.h"
#include "Domains/Startup/Startup.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Widgets/Label.h"
#include "platform/appstore/IAppStore.h"

namespace {

// The first screen of the game. It runs the start and shows its progress.
class SplashScreen : public Component, public IStartupVisualReporter {
public:
    void Created() override {
        _versionText->SetText("Version " + _version->GetVersion());
        _progressBar->SetupFill(0);
        ReportProgress(0.03f, "Connecting To Server", true);
        _greeting = After(RealSeconds(1.5f), [] {});
    }
    void Start() override { Begin().Forget(); }

    void ReportProgress(float progress, const std::string& message, bool useProgressInLabel) override {
        progress = std::clamp(progress, 0.f, 1.f);
        auto label = StringUtils::ToUpper(message);
        _progressText->SetText(useProgressInLabel ? Format("%s %d%%", label.c_str(), int(progress * 100)) : label);
        _progressBar->SetTargetFill(progress);
    }
    void HandleStartupSequenceFinished() override { LoadNextScene().Forget(); }
    DESIGN(Component, _progressBar, _progressText, _versionText, _veil)

private:
    Task<> Begin() {
        co_await NextFrame(); // the splash must appear first
        co_await UpdateGame();
        co_await _startup->StartGame(Ref<IStartupVisualReporter>(this));
    }

    // Installs an important new version first. The game starts even if that fails.
    Task<> UpdateGame() {
        static constexpr int ThatMatters = 3;
        static constexpr float AtMost = 2; // seconds
        auto search = _appStore->FindUpdate();
        if (!co_await Until([search] { return search.Done(); }, RealSeconds(AtMost))) co_return;
        try {
            auto update = co_await search;
            if (!update.IsAvailable || update.Priority < ThatMatters) co_return;
        } catch (const std::exception& failure) {
            LogError(std::string("Fetching app update exception: ") + failure.what(), "SplashScreen");
            co_return;
        }
        LogGameEvent("splash_screen_update_available");
        try {
            co_await _appStore->InstallUpdate();
        } catch (const std::exception& failure) {
            LogError(std::string("Failed to perform app update: ") + failure.what(), "SplashScreen");
        }
        LogGameEvent("splash_screen_update_failed");
    }

    Task<> LoadNextScene() {
        LogGameEvent("first_screen_loading_started");
        ReportProgress(1, "Game Loading", true);
        auto reminder = std::atoi(_notificationSystem->GetLastNotificationIntentData().c_str());
        bool isNew = !_ftueDataProvider->FinishedTutorial();
        auto first = FirstScene(*_calendarDataProvider, !isNew, NotificationType(reminder));
        auto scene = _startup->Destination.value_or(SceneTypeExtensions::GetSceneName(first));
        auto ready = Scenes::Prepare(scene);
        while (isNew && !_startup->Destination && _greeting.Active()) co_await NextFrame();
        auto veil = _veil->Fall();
        co_await ready;
        co_await veil;
        Scenes::Enter(scene);
    }

    Ref<SliderWithParticles> _progressBar;
    Ref<Label> _progressText, _versionText;
    Ref<SceneTransitionView> _veil;
    Running _greeting; // new players get time to look at the people on the splash
    Inject<Startup> _startup;
    Inject<IAppStore> _appStore;
    Inject<IVersion> _version;
    Inject<ICalendarDataProvider> _calendarDataProvider;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<INotificationSystem> _notificationSystem;
};
COMPONENT(SplashScreen)

} // namespace
