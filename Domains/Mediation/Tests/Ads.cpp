#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/Tests/TestClock.h"
#include "Domains/Core/TimerService.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Mediation/MediationSaveData.h"
#include "Domains/Data/Tutorial/TutorialSaveData.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Mediation/ConsentManager.h"
#include "Domains/Mediation/MediationManager.h"
#include "Domains/Popups/Tests/AnyMoment.h"
#include "Domains/Tutorial/FtueDataProvider.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/core/Tests/TestFolder.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Tests/Helpers.h"
#include "platform/ads/LocalAds.h"
#include "platform/ads/LocalConsent.h"

using enum MediationAdUnitType;

namespace {

// What the ads need from the rest of the game.
struct Player : INoAdsState,
                ICurrentEpisode,
                IMediationConfiguration,
                IMediationOffersDataProvider,
                IPlayerBehavior,
                IPlayerIdentify,
                ISceneDataProvider,
                IPlayerSaveManager {
    ::MediationConfiguration Config{.ActiveMediation = MediationProviderType::MAX,
                                    .IntAdTimerInterval = 40,
                                    .IntAdTimerStartInterval = 60,
                                    .MinSecondsInBackgroundForAppOpenAd = 30,
                                    .BannerRefreshInterval = 10,
                                    .IsAppOpenOnBackground = true,
                                    .AppOpenThrottleMinutes = 30};
    PlayerHistory Life;
    MediationSaveData Counts;
    std::string Id = "anna";
    bool HasNoAds = false;
    SceneType Scene = SceneType::SplashScreen;
    int32_t Cap = 99, Saves = 0;

    Player() {
        for (auto type : {RewardedVideo, Interstitial, Banner, AppOpen}) AddUnits(type, 1);
    }
    void AddUnits(MediationAdUnitType type, int count) {
        auto& units = Config.MediationProviderConfiguration.AdUnits;
        std::erase_if(units, [type](auto& unit) { return unit.AdUnitType == type; });
        for (int i = 0; i < count; ++i)
            units.push_back({MediationProviderType::MAX, type, std::string(1, char('A' + i))});
    }
    const ::MediationConfiguration& MediationConfiguration() const override { return Config; }
    bool IsNoAdsActive() const override { return HasNoAds; }
    bool IsNoAdsForeverActive() const override { return false; }
    int64_t GetNoAdsOfferExpiryTimestamp() const override { return 0; }
    int32_t CurrentEpisodeId() const override { return 12; }
    bool IsDataReady() const override { return true; }
    PlayerHistory& History() override { return Life; }
    const std::string& PlayerId() const override { return Id; }
    SceneType CurrentScene() const override { return Scene; }
    const std::string& PlayerAdId() const override { return Id; }
    void SaveProgress(SavePriority, const std::string&, bool) override { ++Saves; }
    void ToggleSaveLock(bool) override {}
    bool IsSaveLocked() const override { return false; }
    DateTime LastInterstitialShownDateTime() const override { return {}; }
    int32_t CurrentDailyInterstitialAdCount() const override { return 0; }
    void SetCurrentDailyInterstitialAdCount(int32_t) override {}
    DateTime LastCappedNoAdsOfferDateTime() const override { return {}; }
    int32_t CurrentDailyNoAdsCappedCount() const override { return 0; }
    void SetCurrentDailyNoAdsCappedCount(int32_t) override {}
    bool CanDisplayRvPlacementByName(const std::string& placement) override {
        return Counts.AddRvSaveData(placement).RvShownTodayCount < Cap;
    }
    void MarkRvPlacementShown(const std::string& placement) override {
        ++Counts.AddRvSaveData(placement).RvShownTodayCount;
    }
    void ClearMediationHistory() override {}
    int32_t Counted(const std::string& placement) { return Counts.AddRvSaveData(placement).RvShownTodayCount; }
};

// The game's ads with our own provider.
struct Ads : TestClock, TestFolder, AnyMoment {
    ::Player Player;
    TutorialSaveData Lessons;
    std::vector<std::string> Seen; // ads that covered the screen, like "RewardedVideo A"
    std::vector<std::string> Banners;
    Owner Me;
    Services Scope;
    LocalConsent& Consent = Scope.Add<LocalConsent, IConsent>();
    ConsentManager& Question = Scope.Add<ConsentManager, IConsentManager>();
    LocalAds& Provider = Scope.Add<LocalAds, IAds>();
    FtueDataProvider& Ftue = Scope.Add<FtueDataProvider, IFtueDataProvider>();
    ApplicationLifeCycleService& Life = Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
    TimerService& Timers = Scope.Add<TimerService, ITimerService, ITimerFactory>();
    MaxMediationManager& Max = Scope.Add<MaxMediationManager>();
    MediationManager& Game = Scope.Add<MediationManager, IMediationManager>();

    explicit Ads(bool begins = true) {
        Scope.Offer<INoAdsState, ICurrentEpisode, IMediationConfiguration, IMediationOffersDataProvider,
                    IPlayerBehavior, IPlayerIdentify, IPlayerSaveManager, ISceneDataProvider>(Player);
        Scope.Offer<IFreeMoment>(*this);
        Provider.NoFill = 0;
        Provider.InterstitialCents = 1; // sometimes more than a video
        Provider.LookedAtFor = 2;
        Provider.VideoSeconds = 1;
        Scope.Start();
        Me.Listen(Provider.Opened, [this](const AdInfo& ad) {
            Seen.push_back(EnumUtils<MediationAdUnitType>::GetDisplayName(ad.Type) + " " + ad.UnitId);
        });
        Me.Listen(Provider.BannerChanged, [this](const std::string& unit) { Banners.push_back(unit); });
        if (begins) Begin();
    }
    void Begin(bool agrees = true) {
        Question.Prepare({}).Forget();
        Wait(0.5f);
        Consent.Reply(agrees);
        Wait(4);
    }
    void Wait(float seconds) {
        for (float left = seconds; left > 0; left -= 0.1f) {
            Pass(0.1);
            Loop::Frame(0.1f);
        }
    }
    int Watch(const std::string& placement = "tidy_up") { // returns how often it paid
        int paid = 0;
        Game.ShowRewardedVideoByKey([&](const std::string&) { ++paid; }, placement);
        Wait(5);
        return paid;
    }
    void SetNoAds(bool active) {
        Player.HasNoAds = active;
        Player.OnNoAdsActiveChanged(active);
    }
};

} // namespace

TEST_CASE_FIXTURE(Ads, "a video pays once if it is watched to the end, and nothing if it is closed early") {
    bool wasBrokenOff = false;
    Me.Listen(Game.OnRvAdBrokenOff, [&] { wasBrokenOff = true; });
    CHECK(Watch() == 1);
    CHECK(Player.Counted("tidy_up") == 1);
    CHECK_FALSE(wasBrokenOff);
    Provider.VideoSeconds = 5;
    CHECK(Watch() == 0);
    CHECK(wasBrokenOff);
    CHECK(Player.Counted("tidy_up") == 1);
    Provider.VideoSeconds = 1;
    CHECK(Watch() == 1); // the player can try again
    Player.Cap = 2;
    CHECK_FALSE(Game.IsRewardedAdAvailable("tidy_up"));
    CHECK(Game.IsRewardedAdAvailable("refill_case"));
}

TEST_CASE_FIXTURE(Ads, "no save holds the count of a video without its reward, or the reward without the count") {
    int32_t countedBefore = -1;
    Game.ShowRewardedVideoByKey([&](const std::string&) { countedBefore = Player.Counted("tidy_up"); }, "tidy_up");
    while (countedBefore < 0) {
        CHECK(Player.Counted("tidy_up") == 0);
        CHECK(Player.Saves == 0);
        Wait(0.1f);
    }
    CHECK(countedBefore == 1);
    CHECK(Player.Saves == 1);
}

TEST_CASE_FIXTURE(Ads, "a video pays what was promised at the tap, even if its button has changed or is gone") {
    TestContent content;
    content.Template("watch", "<object> <Button/> <RewardedAdButton cooldown='0'/> </object>");
    for (bool isGone : {false, true}) {
        CAPTURE(isGone);
        std::string paid, shown;
        auto button = Instantiate<RewardedAdButton>("watch");
        Me.Listen(button->Watched, [&] { shown = paid; });
        button->Promise([&](Vec2) { paid += "a dress"; });
        button->GetObject().Get<Button>()->Click();
        button->Promise([&](Vec2) { paid += "a hat"; }); // the shelf has changed
        if (isGone) Destroy(button);
        Wait(5);
        CHECK(paid == "a dress");
        CHECK(shown == (isGone ? "" : "a dress"));
    }
    World::DestroyAll();
}

TEST_CASE("a video that is reported after it has closed pays, and counts as broken off only if the report takes long") {
    Ads ads(false);
    TestContent content;
    content.Template("watch", "<object> <Button/> <RewardedAdButton cooldown='0'/> </object>");
    ads.Player.AddUnits(Interstitial, 0);
    ads.Provider.VideoSeconds = 5; // only the test reports that it was watched
    ads.Provider.MostWait = 0;
    ads.Begin();
    std::string told;
    auto make = [&](std::string name) {
        auto button = Instantiate<RewardedAdButton>("watch");
        button->Promise([&told, name](Vec2) { told += name + " pays. "; });
        ads.Me.Listen(button->BrokenOff, [&told, name] { told += name + " is over. "; });
        return button->GetObject().Get<Button>();
    };
    auto first = make("A"), second = make("B");
    auto watch = [&](Ref<Button> button, float afterwards) {
        button->Click();
        ads.Wait(2.5f + afterwards); // the video closes after two seconds
        return std::exchange(told, "");
    };
    auto report = [&] {
        ads.Provider.RewardReceived({.Type = RewardedVideo, .UnitId = "A"});
        return std::exchange(told, "");
    };
    CHECK(watch(first, 1) == "");
    CHECK(report() == "A pays. ");
    CHECK(report() == "");
    CHECK(watch(first, 2) == "A is over. ");
    CHECK(report() == "A pays. ");
    CHECK(watch(first, 0) == "");
    CHECK(watch(second, 0) == "A is over. "); // B may still pay
    CHECK(report() == "B pays. ");
    World::DestroyAll();
}

TEST_CASE_FIXTURE(Ads, "an answer about ads counts until the player changes it, and a no stops loaded ads") {
    Game.ShowBanners();
    Wait(5);
    CHECK(Banners.back() == "A");
    for (bool agrees : {false, true}) {
        Question.AskAgain().Forget();
        Pass(3600); // players may answer whenever they like
        Wait(1);
        CHECK(Game.IsRewardedAdAvailable("tidy_up") != agrees); // the old answer still counts
        Consent.Reply(agrees);
        Wait(5);
        CHECK(Question.DidConsent() == agrees);
        CHECK(Game.IsRewardedAdAvailable("tidy_up") == agrees);
        CHECK(Banners.back() == (agrees ? "A" : ""));
    }
    bool isAsked = false;
    Me.Listen(Consent.Asking, [&] { isAsked = true; });
    Question.Prepare({}).Forget(); // the next start
    Wait(1);
    CHECK_FALSE(isAsked);
}

TEST_CASE("players aren't asked about ads before they can watch videos") {
    Ads ads(false);
    ads.Player.Config.MinimumEpisodeRv = 12;
    ads.Question.Prepare({}).Forget();
    ads.Wait(5);
    CHECK_FALSE(ads.Consent.IsAsking());
    CHECK_FALSE(ads.Question.DidConsent());
    ads.Player.Config.MinimumEpisodeRv = 0; // the next episode
    ads.IsFree = false;
    ads.Wait(5);
    CHECK_FALSE(ads.Consent.IsAsking());
    ads.IsFree = true;
    ads.Wait(1);
    CHECK(ads.Consent.IsAsking());
    ads.Consent.Reply(true);
    ads.Wait(4);
    CHECK(ads.Watch() == 1);
}

TEST_CASE("ads start once the player has a number, and a provider that doesn't start is asked again later") {
    Ads ads(false);
    LogCatcher log;
    ads.Provider.Starts = false;
    ads.Player.Id.clear();
    ads.Begin();
    ads.Provider.Starts = true;
    ads.Wait(70);
    CHECK(ads.Watch() == 0);
    ads.Provider.Starts = false;
    ads.Player.Id = "anna";
    ads.Player.Identified();
    CHECK(ads.Watch() == 0);
    ads.Provider.Starts = true;
    ads.Wait(70);
    CHECK(ads.Watch() == 1);
    CHECK(log.Count("Failed to initialize Mediation") == 1);
}

TEST_CASE_FIXTURE(Ads, "ads between orders keep to their pauses") {
    auto show = [this] {
        bool shown = Game.ShowInterstitial({}, {});
        Wait(3);
        return shown;
    };
    Wait(50);
    CHECK_FALSE(show()); // there are no ads in the first minute
    Wait(10);
    CHECK(show());
    Wait(30);
    CHECK_FALSE(show());
    Wait(10);
    CHECK(Game.InterstitialAdAvailable());
    CHECK(Watch() == 1); // a video starts the long pause again
    Wait(50);
    CHECK_FALSE(show());
    Wait(10);
    CHECK(show());

    Wait(60);
    CHECK(Game.InterstitialAdAvailable());
    Game.OnReturnedFromBackground(3600); // the player can play for a while first
    CHECK_FALSE(show());
    Wait(20);
    CHECK(show());
}

TEST_CASE_FIXTURE(Ads, "time without ads doesn't affect videos, and other ads return when it is over") {
    Game.ShowBanners();
    Wait(65);
    SetNoAds(true);
    CHECK(Banners.back().empty());
    CHECK_FALSE(Game.InterstitialAdAvailable());
    CHECK(Watch() == 1);
    SetNoAds(false);
    Wait(65);
    CHECK(Banners.back() == "A");
    CHECK(Game.InterstitialAdAvailable());
}

TEST_CASE_FIXTURE(Ads, "an interstitial replaces a video if it earns more") {
    for (int i = 0; i < 40; ++i) CHECK(Watch() == 1); // each has its own random revenue
    auto shown = [this](const char* ad) { return std::ranges::count(Seen, ad); };
    CHECK(shown("RewardedVideo A") > 0);
    CHECK(shown("Interstitial A") > 0);
    CHECK(Player.Counted("tidy_up") == 40);
}

TEST_CASE("ad units take turns, and hidden banners continue with the same one") {
    Ads ads(false);
    ads.Player.AddUnits(RewardedVideo, 3);
    ads.Player.AddUnits(Banner, 3);
    ads.Player.AddUnits(Interstitial, 0);
    ads.Begin();
    for (int i = 0; i < 5; ++i) ads.Watch();
    std::vector<std::string> turns = {"A", "B", "C", "A", "B"};
    for (auto& turn : turns) turn = "RewardedVideo " + turn;
    CHECK(ads.Seen == turns);

    ads.Game.ShowBanners();
    ads.Wait(25);
    ads.Game.HideBanners();
    ads.Wait(25);
    ads.Game.ShowBanners();
    ads.Wait(15);
    std::erase(ads.Banners, "");
    CHECK(ads.Banners == std::vector<std::string>{"A", "B", "C", "C", "A"});
}

TEST_CASE("the pauses between failed requests for ads get longer") {
    Ads ads(false);
    ads.Provider.NoFill = 1;
    ads.Provider.MostWait = 0;
    int failures = 0;
    ads.Me.Listen(ads.Provider.LoadFailed,
                  [&](const AdFailure& failure) { failures += failure.Type == RewardedVideo; });
    ads.Begin();
    failures = 0;
    ads.Wait(160);
    CHECK(failures >= 9); // after 2, 4, 8, and then every 16 seconds
    CHECK(failures <= 12);
    ads.Provider.NoFill = 0;
    ads.Wait(17);
    CHECK(ads.Watch() == 1);
}

TEST_CASE_FIXTURE(Ads, "an ad after a return: not for new players, not after a short absence, and not often") {
    auto comesBack = [this](float seconds) {
        size_t before = Seen.size();
        Game.OnPauseChanged(true);
        Pass(double(seconds));
        Game.OnPauseChanged(false);
        Game.OnReturnedFromBackground(seconds);
        Wait(5);
        return Seen.size() > before;
    };
    CHECK_FALSE(comesBack(100)); // still learning
    Ftue.LoadSavedData(Lessons);
    Ftue.MarkFtueKeysAsCompleted({IFtueDataProvider::TutorialEndKey});
    CHECK_FALSE(comesBack(29));
    CHECK(comesBack(30));
    CHECK_FALSE(comesBack(1200));
    CHECK(comesBack(1200));
}

TEST_CASE("the start waits for its ad and for the provider, and an ad that loads too late isn't shown") {
    for (bool isLate : {false, true}) {
        CAPTURE(isLate);
        Ads ads(false);
        ads.Player.Config.IsAppOpenOnLaunch = true;
        ads.Ftue.LoadSavedData(ads.Lessons);
        ads.Ftue.MarkFtueKeysAsCompleted({IFtueDataProvider::TutorialEndKey});
        ads.Consent.Reply(true);
        ads.Question.Prepare({}).Forget();
        auto start = ads.Game.ShowAdOnLaunch();
        ads.Wait(1);
        CHECK_FALSE(start.Done());
        if (isLate) ads.Player.Scene = SceneType::BoardScene;
        ads.Wait(8);
        CHECK(start.Done());
        CHECK(ads.Seen.size() == (isLate ? 0 : 1));
    }
}

TEST_CASE("an open popup for the whole screen still covers it when the strip for banners comes or goes") {
    TestContent content;
    content.Template("t", R"(<object><Canvas/><object name="story" stretch="1 1"><WholeScreen/></object></object>)");
    auto story = Instantiate("t")->Find("story");
    for (float strip : {190.f, 0.f}) {
        Screen::ReserveBottom(strip);
        Rect screen = Screen::Shown().Shown(), covered = story->WorldArea();
        CHECK(covered.Y == doctest::Approx(screen.Y));
        CHECK(covered.H == doctest::Approx(screen.H));
    }
}
