#include "app/Program.h"
#include "Domains/Core/ErrorMonitoringService.h"
#include "Domains/Data/Core/ILoggingService.h"
#include "Domains/Data/Monitoring/IDevicePerformanceService.h"
#include "Domains/Data/Player/SerializerSetupUtils.h"
#include "Domains/Data/Scene/SceneTypeExtensions.h"
#include "Domains/Notifications/NotificationSystem.h"
#include "Domains/Startup/Startup.h"
#include "Domains/Tutorial/Views/TutorialUI.h"
#include "app/Services.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/PagesBelow.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Stage.h"
#include "platform/cloud/CloudClient.h"
#include "platform/cloud/LocalCloud.h"
#include "platform/content/ContentStore.h"
#include "platform/network/HttpReachability.h"
#include "platform/network/LocalReachability.h"
#include "platform/reminders/Reminders.h"
#ifdef OTTILIE_DEV
#include "tools/panel/DeveloperPanel.h"
#endif
#include <thread>

namespace fs = std::filesystem;

static fs::path ContentFolder(const Options& options) {
#ifdef OTTILIE_DEV
    return OTTILIE_SOURCE "/build/" + std::string(options.Content.empty() ? "content" : "installed");
#else
    (void)options;
    return fs::canonical("/proc/self/exe").parent_path() / "../share/ottilie";
#endif
}

static void FindContent(const fs::path& installed) {
    std::vector<fs::path> folders;
#ifdef OTTILIE_DEV // the sources before their copies, so that messages name the file to edit
    for (const char* folder : {"/build/content/last-good", "/content", "/tools"})
        folders.emplace_back(OTTILIE_SOURCE + std::string(folder));
#endif
    folders.push_back(installed);
    ContentFolders::Set(folders);
}

// The content and the cloud, each on this device or on a server, and the check whether those servers can be reached.
static void AddContentAndCloud(Services& services, const Options& options, const fs::path& pictures) {
    std::vector<std::string> servers;
    auto& content = services.Add<ContentStore>(options.Content, pictures);
    if (content.IsAway()) servers.push_back(content.AddressOf("pictures/index.txt"));
    if (options.Cloud.empty()) services.Add<LocalCloud, ICloud>();
    else {
        services.Add<CloudClient, ICloud>(options.Cloud);
        servers.push_back(options.Cloud + "/health");
    }
    if (servers.empty()) services.Add<LocalReachability, IReachabilityVerifier>();
    else services.Add<HttpReachability, IReachabilityVerifier>(servers);
}

Program::Program(const Options& options) : _options(options), _sounds(ContentFolder(options) / "sounds") {
    SetDataFolder(DataFolderFor(options));
    ClaimDataFolder();
    if (options.Seed) Random::SetSeed(*options.Seed);
    auto installed = ContentFolder(options);
    FindContent(installed);
    LoadPictures(installed / "pictures");
    engine::Screen::Resize(options.Width ? options.Width : 540, options.Height ? options.Height : 960);
    _services.Offer<SoundPlayer>(_sounds);
    AddContentAndCloud(_services, options, installed / "pictures");
    AddServices(_services);
#ifdef OTTILIE_DEV
    _services.Add<DeveloperPanel>();
#endif
    auto lowest = Inject<ILogSettingsProvider>()->MinimumLogLevel();
    SetLowestLogLevel(std::min(LogLevel(int(lowest)), LogLevel::Error));
    _services.Start();
    SerializerSetupUtils::InitializeSerializer();
    Inject<ErrorMonitoringService>()->InitializeMonitoring();
    Inject<IDevicePerformanceService>()->StartMonitoring();
    Inject<NotificationSystem>()->OpenedBy = options.OpenedBy;
    auto splash = SceneTypeExtensions::GetSceneName(SceneType::SplashScreen);
    if (!options.Scene.empty() && options.Scene != splash) Inject<Startup>()->Destination = options.Scene;
    Inject<IApplicationLifeCycleService>()->RegisterHandler(&_listener);
    _listener.Listen(Pointer::OnPress, [this](Vec2) { _untouched = 0; });
    Scenes::Enter(splash);
    if ((options.Mute || options.Headless) && options.Record.empty()) _sounds.Close();
    Step(0); // creates the scene, so that the first picture shows it
}

Program::~Program() {
    World::DestroyAll(); // views end before the services that they use
    _services.Dispose();
}

Window& Program::OpenWindow() {
    if (_window) return *_window;
    Renderer::Expect(engine::Screen::Shown());
    if (auto scene = Scenes::Root()) PagesBelow firstPicture(*scene); // loads its pages while the window opens
    _window = std::make_unique<Window>(_options);
    _window->Hidden = [this](bool hidden) { Hide(hidden); };
    _window->Focused = [this](bool focused) { Focus(focused); };
    _window->IsCalled = Reminders::IsTapped;
    _listener.Listen(Inject<NotificationSystem>()->Tapped, [this](int32_t) { _window->Raise(); });
    return *_window;
}

void Program::Step(float realSeconds) {
    auto scene = Scenes::Root();
    Loop::Frame(realSeconds);
    if (Scenes::Root() != scene) return; // show the old picture for one more frame instead of a dark one
    _drawn.Clear();
    Stage::Draw(_drawn);
}

void Program::Show() {
    _drawn.LeaveOutHidden();
    OpenWindow().Show(_drawn);
    _untouched = Pointer::Down() ? 0 : _untouched + 1;
}

// On an untouched screen, only small things move, slowly: they look the same at half the frame rate. A lesson's hand is
// the exception.
bool Program::IsCalm() const {
    constexpr int Frames = 120;
    auto& view = engine::Screen::Shown();
    return _untouched > Frames && _window->Renderer().Stats().Pixels < view.W * view.H / 3 && !_window->HasNews() &&
           std::ranges::none_of(Services::All<TutorialUI>(), [](auto* lesson) { return bool(lesson->HandMovement()); });
}

Pixels Program::Picture() { return OpenWindow().Renderer().Picture(_drawn, engine::Screen::Shown()); }

void Program::Focus(bool focused) { _game->ApplicationFocus(focused); }

void Program::Hide(bool hidden) { _game->ApplicationPause(hidden); }

void Program::Quit() { _game->ApplicationQuit(); }

void Program::AwaitNextFrame() { // after a late frame, the next ones keep their usual distance
    using namespace std::chrono;
    auto wait = [this] {
        _nextFrame = std::max(_nextFrame + microseconds(16'667), steady_clock::now());
        std::this_thread::sleep_until(_nextFrame);
    };
    wait();
    if (IsCalm()) wait();
}

void Program::Run() {
    OpenWindow();
    double last = Clocks::SinceBoot();
    while (!StartsAgain && _window->Listen()) {
        double now = Clocks::SinceBoot();
        Step(float(now - std::exchange(last, now)));
        Show();
        if (!_options.Mute) _sounds.Open(); // after the first picture, because finding a sound device takes a while
        AwaitNextFrame();
    }
    Quit();
}
