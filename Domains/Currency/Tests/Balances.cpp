/*
 * Plays the currency services through whole stories: spending, recharging, free energy, lessons,
 * restarts and changed clocks. Outside replaces what the services get from the rest of the game,
 * Run holds the services of one start, and Player keeps the record from one Run to the next. The
 * tests move the clock and the timers by Play, Background and Closed, then compare balances. The
 * last test also runs real frames, to follow the number shown in the header.
 */
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/Tests/TestClock.h"
#include "Domains/Core/TimerService.h"
#include "Domains/Currency/CurrencyDataProvider.h"
#include "Domains/Currency/UserBalanceService.h"
#include "Domains/Currency/Views/CurrencyViewController.h"
#include "Domains/Data/Currency/CurrencyCodeMapper.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Tests/Helpers.h"

using enum CurrencyType;

namespace {
// Stands in for the clock, the configuration, the episode, the scene and the event logger. Tests
// change Bar and IsLoaded directly, and Reports collects one line of text per event.
struct Outside : TestClock, IEnergyBarConfiguration, ICurrentEpisode, ISceneDataProvider, IEventLogger {
    ::EnergyBarSetting Bar{1, 120, 100, 15};
    bool IsLoaded = true;
    std::string Reports;

    const ::EnergyBarSetting& EnergyBarSetting() const override { return Bar; }
    int32_t CurrentEpisodeId() const override { return 3; }
    bool IsDataReady() const override { return IsLoaded; }
    SceneType CurrentScene() const override { return SceneType::BoardScene; }
    void LogEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters) override {
        Reports += name;
        for (auto& parameter : parameters) Reports += " " + parameter.Name + "=" + ToText(parameter.Value);
        Reports += "\n";
    }
};

// One run of the game.
struct Run {
    // Must stay the first member, because the references below are initialised from it in order of
    // declaration.
    Services Scope;
    ApplicationLifeCycleService& Life = Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
    TimerService& Timers = Scope.Add<TimerService, ITimerService, ITimerFactory>();
    CurrencyDataProvider& Purse = Scope.Add<CurrencyDataProvider, ICurrencyDataProvider>();
    UserBalanceService& Service = Scope.Add<UserBalanceService, IUserBalanceService, IBalanceUpdates>();
    IUserBalanceService& Balance = Service;
    explicit Run(Outside& outside) {
        Scope.Offer<IEnergyBarConfiguration, ICurrentEpisode, ISceneDataProvider, IEventLogger>(outside);
        Scope.Start();
    }
};

// Outside is the base, so it is complete before Game is built with it. A new player has 3 coins
// and full energy, 100 of 100, which means no refill timer runs until something is spent.
struct Player : Outside {
    CurrencyBalanceData Record;
    std::unique_ptr<Run> Game = std::make_unique<Run>(*this);

    Player() {
        Record.CurrenciesBalance = {{Coins, 3u}, {CurrencyType::Energy, 100u}};
        Game->Service.LoadSavedData(Record);
    }
    uint32_t Energy() const { return Game->Purse.GetCurrencyAmount(CurrencyType::Energy); }
    void Spend(int32_t energy) { Game->Balance.UpdateCurrency(CurrencyType::Energy, -energy, false); }
    void Play(double seconds) {
        // Steps of at most 10 s, clock first, then the timers: 119 s are eleven steps of 10 and
        // one of 9.
        for (; seconds > 0; seconds -= 10) {
            Pass(std::min(seconds, 10.0));
            Game->Timers.Tick(float(std::min(seconds, 10.0)));
        }
    }
    // The clock moves without a single tick, so the result comes from resuming the timers.
    // Negative seconds set the clock back.
    void Background(double seconds) {
        Game->Life.ApplicationPause(true);
        Pass(seconds);
        Game->Life.ApplicationPause(false);
    }
    void Closed(double seconds) {
        Game->Service.UpdateSavedData();
        auto saved = ToBytes(Record);
        // The old services point to Record, so they go before it is replaced. The trip through
        // bytes leaves only what a real save would keep.
        Game.reset();
        Record = FromBytes<CurrencyBalanceData>(saved);
        Pass(seconds);
        Game = std::make_unique<Run>(*this);
        Game->Service.LoadSavedData(Record);
    }
    void Unlimited(float minutes) {
        CurrencyObserver::FireEvent<CurrencyEvent::CurrencyUnlimited>(
            UnlimitedCurrencyData{CurrencyType::Energy, true, minutes});
    }
    int32_t UnlimitedSeconds() const {
        auto timer = Game->Timers.GetTimerById("currency_unlimited_timer");
        bool runs = Game->Purse.IsCurrencyUseUnlimited(CurrencyType::Energy);
        // The unlimited flag and its timer are separate, so each reading also checks that they
        // agree.
        REQUIRE(runs == (timer && timer->IsRunning()));
        return runs ? int32_t(std::lround(float(timer->SecondsLeft))) : 0;
    }
};
constexpr double Hour = 3600, Day = 24 * Hour;
} // namespace

TEST_CASE_FIXTURE(Player, "energy recharges over minutes and days, whatever the clock does") {
    struct Step {
        const char* What;
        void (Player::*Wait)(double);
        double Seconds;
        uint32_t Energy;
    };
    Spend(90);
    // One energy takes 120 s. After the hour 30 are added. The call of 300 s gives 2 and leaves 60
    // s over, so one more minute is enough for the next. The 19 minutes give 9 and again leave 60
    // s. Setting the clock back neither gives nor takes energy, and the period that had begun goes
    // on.
    const Step steps[] = {{"a minute", &Player::Play, 60, 10},
                          {"another", &Player::Play, 60, 11},
                          {"an hour", &Player::Play, Hour, 41},
                          {"the phone rings", &Player::Background, 300, 43},
                          {"half a period later", &Player::Play, 60, 44},
                          {"closed", &Player::Closed, 19 * 60, 53},
                          {"clock a day back, in the background", &Player::Background, -Day, 53},
                          {"on where it was", &Player::Play, 60, 54},
                          {"clock a day back, closed", &Player::Closed, -Day, 54},
                          {"on where it was", &Player::Play, 119, 54},
                          {"and over", &Player::Play, 1, 55},
                          {"clock a year ahead", &Player::Closed, 365 * Day, 100},
                          {"and back", &Player::Closed, -365 * Day, 100},
                          {"days", &Player::Closed, 3 * Day, 100}};
    for (auto& step : steps) {
        CAPTURE(step.What);
        (this->*step.Wait)(step.Seconds);
        CHECK(Energy() == step.Energy);
    }
    // The next energy takes a full period again.
    CHECK(!Game->Timers.GetTimerById("currency_energy_time"));
    // There was no timer at the maximum, so this starts one with the full 120 s.
    Spend(1);
    Play(119);
    CHECK(Energy() == 99);
    Play(1);
    CHECK(Energy() == 100);
}

TEST_CASE_FIXTURE(Player, "gifts may exceed the maximum, recharging may not") {
    Bar = {5, 120, 100, 15};
    // 98 are left. In 400 s three periods pass, which would bring 15, but only 2 are missing.
    Spend(2);
    Closed(400);
    CHECK(Energy() == 100);
    Game->Balance.UpdateCurrency(CurrencyType::Energy, 20, true);
    CHECK(Energy() == 120);
    // The surplus from the gift isn't cut back to 100 either.
    Closed(Day);
    CHECK(Energy() == 120);
}

TEST_CASE_FIXTURE(Player, "a new charging time in the configuration restarts the timer and loses nothing") {
    Spend(50);
    Play(100);
    // The 100 s played and 140 s closed are two periods of the old 120 s, hence 52. Only then does
    // a timer with the new 60 s begin.
    Bar.ChargePerSecond = 60;
    Closed(140);
    CHECK(Energy() == 52);
    Play(59);
    CHECK(Energy() == 52);
    Play(1);
    CHECK(Energy() == 53);
    LogCatcher log;
    Bar.ChargePerSecond = 0; // broken
    // Energy fills up by the old timer during this day. The one log line comes from loading the
    // record, and the point spent afterwards never returns.
    Closed(Day);
    CHECK(log.Lines().size() == 1);
    Spend(1);
    Play(100);
    CHECK(Energy() == 99);
}

TEST_CASE_FIXTURE(Player, "free energy costs nothing, and the missed charges are added afterwards") {
    Spend(50);
    Unlimited(20);
    Spend(1000);
    CHECK(Energy() == 50);
    CHECK(Game->Purse.CanUseCurrency(CurrencyType::Energy, 1000));
    Play(10 * 60);
    CHECK(Energy() == 50); // paused, even after a restart
    Background(60);
    CHECK(Energy() == 50);
    // Of 20 minutes, 10 were played and 1 passed in the background. The 9 left and the new 30 make
    // 39.
    Unlimited(30); // added to the remaining time
    CHECK(UnlimitedSeconds() == 39 * 60);
    Closed(9 * 60);
    CHECK(UnlimitedSeconds() == 30 * 60);
    // With the clock a day back, the saved end is more than a day away, but the time left in the
    // record sets the limit.
    Closed(-Day);
    CHECK(UnlimitedSeconds() == 30 * 60);
    Background(-Day);
    CHECK(UnlimitedSeconds() == 30 * 60);
    Play(30 * 60);
    CHECK(UnlimitedSeconds() == 0);
    CHECK(!Game->Purse.CanUseCurrency(CurrencyType::Energy, 1000));
    CHECK(!Record.ActiveUnlimitedEnergyTimer);
    // The hour away is longer than the 5 minutes, so nothing is restored.
    Unlimited(5);
    Closed(Hour);
    CHECK(UnlimitedSeconds() == 0);
    LogCatcher log;
    Unlimited(0);
    CHECK(UnlimitedSeconds() == 0);
    CHECK(log.Lines().size() == 1);
}

TEST_CASE_FIXTURE(Player, "a lesson stops the energy timers") {
    Spend(50);
    // Two pauses at once: ending one of them must not start the timers while the other is still
    // held.
    auto lesson = PauseEnergy(), another = PauseEnergy();
    another.reset();
    Play(600);
    Spend(1); // a change doesn't start the timers
    Background(600);
    CHECK(Energy() == 49);
    Unlimited(1);
    lesson.reset();
    CHECK(Energy() == 49); // energy is free now, so the timer stays paused
    // The free minute ends and the refill timer resumes. The 1200 s of the lesson and these 60 s
    // are 10 full periods, so 49 becomes 59.
    Play(60);
    CHECK(Energy() == 59);
}

TEST_CASE_FIXTURE(Player, "players keep their free energy during a lesson, however long it takes") {
    Unlimited(100);
    auto lesson = PauseEnergy();
    Unlimited(1);
    Play(600);
    Background(600);
    Unlimited(5);
    lesson.reset();
    // The 20 minutes of the lesson don't count: 100 + 1 + 5 are still left.
    CHECK(UnlimitedSeconds() == 106 * 60);
    lesson = PauseEnergy();
    Play(600);
    Closed(60); // this minute counts, as without a lesson
    CHECK(UnlimitedSeconds() == 105 * 60);
}

TEST_CASE_FIXTURE(Player, "a change is applied, reported, announced and saved") {
    Owner me;
    std::string told;
    me.Listen(Game->Balance.OnCurrencyUpdated,
              [&](CurrencyType currency, int32_t delta) { told += Format("save %d %d, ", int(currency), int(delta)); });
    CurrencyObserver::AddListener<CurrencyEvent::CurrencyUpdate>(&me, [&](const CurrencyUpdateData& data) {
        told += Format("bar %d%+d, ", int(data.FromAmount), int(data.Delta));
    });
    CurrencyObserver::AddListener<CurrencyEvent::ReportUpdate>(
        &me, [&](CurrencyType, int32_t delta) { told += Format("sum %d, ", int(delta)); });

    // Only 3 coins are there, so 3 are reported and saved, while the bar is told the 5 that were
    // asked for. The report comes first because the episode is ready and nothing has to wait.
    Game->Balance.UpdateCurrency(Coins, -5, false, "action_name", "storage");
    CHECK(told == "sum -3, save 0 -3, bar 3-5, ");
    CHECK(Reports == "SC_spend episode_number=3 currency=coins price=3 screen=gamescene action_name=storage\n");
    told = Reports = "";
    // Nothing is left to take, so there is nothing to save, but the sum and the bar are still
    // told.
    Game->Balance.UpdateCurrency(Coins, -5, false);
    CHECK(told == "sum 0, bar 0-5, ");
    told = Reports = "";
    IsLoaded = false; // the report waits for the episode
    // Two payments reach 4294967294, one below the limit of the type, so the third adds only 1.
    for (int i = 0; i < 3; ++i) Game->Balance.UpdateCurrency(Gems, INT32_MAX, true);
    CHECK(Game->Purse.GetCurrencyAmount(Gems) == UINT32_MAX);
    CHECK(Game->Purse.CanUseCurrency(Gems, 3'000'000'000));
    CHECK(Reports == "");
    IsLoaded = true;
    // One frame is enough for the waiting reports to see the episode and go out.
    Loop::Frame(1 / 60.f);
    CHECK(Reports.starts_with("SC_earn episode_number=3 currency=gems amount=2147483647 screen=gamescene\n"));
}

TEST_CASE("an unknown currency code is its own symbol") {
    CHECK(CurrencyCodeMapper::GetSymbol("EUR") == "€");
    CHECK(CurrencyCodeMapper::GetSymbol("XYZ") == "XYZ");
}

TEST_CASE_FIXTURE(Player, "the number in the header waits for flights and always ends at the balance") {
    Owner me;
    int64_t shown = -1;
    CurrencyObserver::AddListener<CurrencyEvent::CurrencyVisualUpdate>(&me, [&](CurrencyType currency, int64_t amount) {
        if (currency == Coins) shown = amount;
    });
    auto pay = [this](int32_t coins, bool flies) { Game->Balance.UpdateCurrency(Coins, coins, flies); };
    auto fly = [] {
        CurrencyUiCollectionData coins{{}, ItemCollectionType::Coins, 1};
        UiEventsObserver::FireEvent<UIEvents::UiCollectionUpdate>(coins);
    };
    // Runs 60 frames for each second and returns the number shown after them.
    auto at = [&](float seconds) { return RunFrames(int(std::lround(seconds * 60))), shown; };
    Create("bar")->Add<CurrencyViewController>(); // 1.25 s for the flight, 0.5 s for counting

    CHECK(at(0.1f) == 3);
    pay(100, true);
    fly();
    CHECK(at(1) == 3);
    // The target is 3 - 2 = 1 for now, hence less than 3 soon after. When the flight of the 100
    // has landed, the number counts up to 101.
    pay(-2, false); // counted at once, while the other flights are still on their way
    CHECK(at(0.2f) < 3);
    CHECK(at(1) == 101);
    pay(10, true);
    at(0.5f);
    fly(); // the client has the things, so the flight starts
    CHECK(at(1) == 101);
    CHECK(at(1) == 111);
    // These 10 must not stay missing although nothing flies for them: 111 + 10 + 2'000'000'000 is
    // expected at the end.
    pay(10, true); // no flight follows this payment
    pay(2'000'000'000, false);
    CHECK(at(2) == 2'000'000'121);
    World::DestroyAll();
}
