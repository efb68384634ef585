/*
 * Tests timers and time formatting with a device clock that moves only when a test moves it. Real
 * time and game time are separate inputs: Pass and Set change the clock, while Timers.Tick reports
 * the length of a frame, so a test can let them drift apart, stall or run backwards.
 * ApplicationPause stands for the player leaving and coming back. Expected values follow from the
 * period and the time passed.
 */
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/Tests/TestClock.h"
#include "Domains/Core/TimerService.h"
#include "engine/core/Log.h"

namespace {
// The clock is a base class, so it is set before the services are built and stays set until they
// are destroyed. Scope.Start runs last, when both services have been added.
struct Fixture : TestClock {
    Services Scope;
    ApplicationLifeCycleService& Life =
        Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService, IApplicationNotifications>();
    TimerService& Timers = Scope.Add<TimerService, ITimerService, ITimerFactory>();
    Owner Me;
    int Completed = 0;
    uint32_t Missed = 0;

    Fixture() { Scope.Start(); }
    // A period reaches the test in one of two ways: OnComplete reports one that ended while the
    // timer ran, and OnResume reports how many were missed. A looping timer uses just one of them
    // for each period, so the sum of both counters is what has been paid.
    TimerPtr Watched(TimerPtr timer) {
        Me.Listen(timer->OnComplete, [this] { ++Completed; });
        Me.Listen(timer->OnResume, [this](uint32_t periods) { Missed += periods; });
        return timer;
    }
    void Play(float seconds) {
        // The clock moves before the tick, so the timers see the time at the end of the frame.
        Pass(seconds);
        Timers.Tick(seconds);
    }
};
} // namespace

TEST_CASE_FIXTURE(Fixture, "a looping timer pays every period once, whatever the clock does") {
    auto timer = Watched(Timers.CreateDateTimer("energy", 60, true));
    struct Step {
        const char* What;
        bool Away;
        double Seconds;
        int Paid; // periods so far
        float Left;
    };
    // Each step starts where the last one ended. With 25 s left, 155 s away overshoot the end by
    // 130 s: that is 3 periods, and 3 * 60 - 130 = 50 s are left. The stall of 130 s starts with
    // 55 s left, overshoots by 75 s and so pays 2 periods and leaves 45 s. Setting the clock back
    // neither pays a period nor takes one away.
    const Step steps[] = {{"plays on", false, 25, 0, 35},         {"over the end", false, 40, 1, 55},
                          {"away a while", true, 30, 1, 25},      {"away over the end", true, 155, 4, 50},
                          {"to the exact end", true, 50, 5, 60},  {"clock set back right then", true, -3600, 5, 60},
                          {"away from there", true, 65, 6, 55},   {"a long stall without pause", false, 130, 8, 45},
                          {"clock set back", true, -3600, 8, 45}, {"and on", false, 61, 9, 44}};
    for (auto& step : steps) {
        CAPTURE(step.What);
        // The pause has to begin before the clock moves, or the time would not count as time away.
        if (step.Away) Life.ApplicationPause(true);
        if (step.Away) Pass(step.Seconds), Life.ApplicationPause(false);
        else Pass(step.Seconds), Timers.Tick(0.1f); // the longest step of game time
        CHECK(Completed + int(Missed) == step.Paid);
        CHECK(timer->SecondsLeft == doctest::Approx(step.Left));
    }
}

TEST_CASE_FIXTURE(Fixture, "only time in the game counts for a time based timer") {
    auto timer = Watched(Timers.CreateSimpleTimer("boost", 100, false));
    // 100 - 58 leaves 42 s, and the hour away must not change that.
    Play(58);
    Life.ApplicationPause(true);
    Pass(3600);
    Life.ApplicationPause(false);
    Timers.Tick(0.016f);
    CHECK(timer->SecondsLeft == doctest::Approx(42).epsilon(0.01));
    Play(43);
    // The timer is already finished here, so this second step must not complete it again.
    Play(43);
    CHECK(Completed == 1);
    CHECK(timer->State == TimerState::Completed);
}

TEST_CASE_FIXTURE(Fixture, "a timer of several days counts every minute exactly") {
    for (double days : {1.5, 5.0, 20.0}) {
        CAPTURE(days);
        auto seconds = float(days * TimeUtils::SecondsInADay);
        auto toDate = Timers.CreateDateTimer("sale", seconds, false),
             played = Timers.CreateSimpleTimer("boost", seconds, false);
        // 2400 frames of 0.025 s are 60 s. Near 20 days, which are 1,728,000 s, neighbouring float
        // values lie 0.125 s apart, so subtracting 0.025 from a plain float would change nothing
        // at all. The allowed error of 1e-7 is about 0.17 s there.
        for (int frame = 0; frame < 2400; ++frame) Play(0.025f);
        CHECK(toDate->ExactSecondsLeft() == doctest::Approx(double(seconds) - 60).epsilon(1e-7));
        CHECK(played->ExactSecondsLeft() == doctest::Approx(double(seconds) - 60).epsilon(1e-7));
        Timers.CancelAllTimers();
    }
}

TEST_CASE_FIXTURE(Fixture, "a timer with a date never ends too early") {
    auto timer = Timers.CreateDateTimer("sale", 3, false);
    int64_t ended = 0;
    Me.Listen(timer->OnComplete, [&] { ended = Now; });
    for (int frame = 0; frame < 400 && !ended; ++frame) {
        Pass(0.016);
        // Frames claim 16, 17 or 18 ms while the clock moves 16 ms. By frame time alone the 3 s
        // would be over after about 2.8 s on the clock. The limit of 400 frames is 6.4 s, so a
        // timer that never ends leaves ended at 0 and fails the check.
        Timers.Tick(0.016f + float(frame % 3) * 0.001f); // frames differ a little from real time
    }
    CHECK(ended >= int64_t(timer->EndTimestamp));
}

TEST_CASE_FIXTURE(Fixture, "a timer that its owner paused stays paused when the game comes back") {
    auto timer = Timers.CreateDateTimer("offer", 60, false);
    int64_t start = timer->StartTimestamp, end = timer->EndTimestamp;
    Timers.PauseTimer("offer");
    Life.ApplicationPause(true);
    Pass(20.3);
    Life.ApplicationPause(false);
    CHECK(timer->IsPaused());
    Timers.ResumeTimer("offer");
    // A timer with a date goes on losing time while paused, so 60 - 20.3 = 39.7 s are left and
    // both timestamps stay as they were.
    CHECK(timer->SecondsLeft == doctest::Approx(39.7));
    CHECK(timer->StartTimestamp == start);
    CHECK(timer->EndTimestamp == end);
}

TEST_CASE_FIXTURE(Fixture, "added time extends a running timer and restarts a finished one") {
    auto timer = Timers.AddTimeOrCreate("unlimited", 30, TimerOperationType::DateBased, false);
    Play(20);
    Timers.AddTimeOrCreate("unlimited", 30, TimerOperationType::DateBased, false);
    CHECK(timer->SecondsLeft == doctest::Approx(40));
    Play(41);
    CHECK(timer->State == TimerState::Completed);
    Timers.AddTimeOrCreate("unlimited", 30, TimerOperationType::DateBased, false);
    // Only the added 30 s count: nothing of the finished run is carried over.
    CHECK(timer->SecondsLeft == doctest::Approx(30));
}

TEST_CASE_FIXTURE(Fixture, "a loaded timer runs on and is saved with its current time") {
    Shared<TimerData> saved = std::shared_ptr<TimerData>(Timers.CreateDateTimer("case", 60, true));
    auto bytes = ToBytes(saved);
    Timers.RemoveTimer("case");
    auto loaded = FromBytes<Shared<TimerData>>(bytes);
    Pass(130);
    // The listeners are attached before the first tick, so they hear about the periods missed
    // while the timer was only stored. 130 s contain 2 whole periods, and 3 * 60 - 130 = 50 s are
    // left.
    auto timer = Watched(Timers.RegisterTimer(loaded));
    Timers.Tick(0.016f);
    CHECK(Missed == 2);
    CHECK(loaded->SecondsLeft == doctest::Approx(50));
    Timers.RegisterTimer(loaded); // a second time has no effect
    CHECK(timer->IsRunning());
}

TEST_CASE_FIXTURE(Fixture, "a period of 0 seconds doesn't hang the game") {
    LogCatcher log;
    // The constructor turns looping off for such a period and completes the timer at once, with
    // one line in the log.
    CHECK(Timers.CreateSimpleTimer("zero", 0, true)->State == TimerState::Completed);
    CHECK(log.Lines().size() == 1);
}

TEST_CASE("durations are short texts") {
    // Only the two largest units are shown: 93784 s are 1 day, 2 hours and some minutes, which are
    // dropped. 59.9996 s round to 60,000 ms and therefore show as a full minute.
    const std::pair<float, const char*> seconds[] = {{93784, "1D 02H"},    {86400, "1D"}, {3661, "01H 01M"},
                                                     {125, "02M 05S"},     {9, "09S"},    {-5, "00S"},
                                                     {59.9996f, "01M 00S"}};
    for (auto& [value, text] : seconds) CHECK(TimeUtils::FormatSecondsToTimeString(value) == text);
    CHECK(TimeUtils::FormatSecondsToTimeString(9, true) == "00M 09S");
    CHECK(TimeUtils::FormatMinutesToTimeString(120, true) == "2H 0M");
    CHECK(TimeUtils::FormatMinutesToTimeString(0) == "0M");
    CHECK(TimeUtils::FormatMinutesToTimeString(1500) == "1D");
    CHECK(TimeUtils::FormatHoursToTimeString(36) == "2D");
    CHECK(TimeUtils::FormatHoursToTimeString(30, true) == "30H");
}

TEST_CASE("the game's day changes at noon") {
    TestClock clock;
    // Whole days since 1970 give the last midnight in UTC. Noon itself already belongs to the next
    // day, hence the checks 1 ms before it and exactly on it.
    int64_t midnight = clock.Now / 86'400'000 * 86'400'000, noon = midnight + 43'200'000;
    clock.Set(noon - 1);
    CHECK(TimeUtils::GetNextUtc12AtNoonTimestamp() == noon);
    clock.Set(noon);
    CHECK(TimeUtils::GetNextUtc12AtNoonTimestamp() == noon + 86'400'000);
    // Two minutes apart, but with a midnight between them: calendar days count here, not spans of
    // 24 hours.
    CHECK(TimeUtils::GetTotalDaysBetweenTimestamps(midnight - 60'000, midnight + 60'000) == 1);
}
