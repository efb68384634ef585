#include "Domains/Calendar/CalendarTime.h"
#include "Domains/Data/Player/Visits.h"

namespace {
constexpr int64_t Hour = 3'600'000, Minute = 60'000, Day = 24 * Hour, Monday = 19'723 * Day; // midnight

struct Player {
    CalendarSaveData Record{.DidShowFirstTime = true};
    VisitsSaveData Visits;
    CalendarTurn Come(int64_t now, bool collects = true) {
        Visits.Add(now);
        bool missedADay = Visits.MissedADaySince(Record.LastCollectedTimestamp);
        auto turn = CalendarTime::TurnAt(Record, now, missedADay);
        CHECK(CalendarTime::BeginDay(Record, now, missedADay) == turn);
        if (collects && turn != CalendarTurn::Waiting) CalendarTime::Collect(Record, now);
        return turn;
    }
};

struct Visit {
    const char* What;
    int64_t At; // milliseconds since Monday began
    CalendarTurn Turn;
    int RunningDay;
    bool Collects = true;
};

void Play(std::initializer_list<Visit> visits) {
    Player player;
    for (auto& visit : visits) {
        CAPTURE(visit.What);
        CHECK(player.Come(Monday + visit.At, visit.Collects) == visit.Turn);
        CHECK(player.Record.GetRunningDay() == visit.RunningDay);
    }
}
} // namespace

TEST_CASE("the calendar's days change at noon") {
    using enum CalendarTurn;
    Play({{"the first present, in the afternoon", 13 * Hour, Today, 1},
          {"it comes once", 14 * Hour, Waiting, 1},
          {"a minute before noon", Day + 12 * Hour - Minute, Waiting, 1},
          {"noon itself", Day + 12 * Hour, Next, 2, false},
          {"closed without collecting", Day + 13 * Hour, Today, 2, false},
          {"the last minute", 2 * Day + 12 * Hour - Minute, Today, 2},
          {"the first minute", 2 * Day + 12 * Hour + Minute, Next, 3, false},
          {"still in time after another noon", 3 * Day + 13 * Hour, Today, 3},
          {"the end of the streak", 5 * Day + 13 * Hour, Lost, 1, false},
          {"nothing is left to lose", 9 * Day, Today, 1}});
    Play({{"collected", 13 * Hour, Today, 1},
          {"clock set back", -2 * Day, Waiting, 1},
          {"clock right again", Day + 13 * Hour, Next, 2, false},
          {"set back before collecting", -Day, Today, 2, false},
          {"right again", Day + 14 * Hour, Today, 2}});
}

TEST_CASE("players who visit every day get a present every day, at any hour") {
    for (int64_t hour = 0; hour < 24; ++hour)
        for (int64_t late : {0, 1, 59}) { // minutes, every other day
            CAPTURE(hour);
            CAPTURE(late);
            Player player;
            for (int day = 1; day <= 28; ++day) {
                int64_t now = Monday + day * Day + hour * Hour + (day % 2) * late * Minute;
                CHECK(player.Come(now) == (day == 1 ? CalendarTurn::Today : CalendarTurn::Next));
                CHECK(player.Record.GetRunningDay() == day);
            }
        }
}

TEST_CASE("a visit before the next present is ready keeps the streak") {
    int64_t evening = Monday + 20 * Hour, morning = evening + 12 * Hour;
    for (bool comes : {false, true}) {
        CAPTURE(comes);
        Player player;
        player.Come(evening);
        if (comes) CHECK(player.Come(morning) == CalendarTurn::Waiting);
        CHECK(player.Come(evening + 2 * Day) == (comes ? CalendarTurn::Next : CalendarTurn::Lost));
        CHECK(player.Come(evening + 4 * Day) == CalendarTurn::Lost);
    }
}

TEST_CASE("one visit on each local day keeps the streak in every time zone") {
    for (int64_t zone = -11; zone <= 13; ++zone) {
        CAPTURE(zone);
        Player player;
        for (int64_t day = 0; day < 1000; ++day) {
            int64_t hour = 6 + day * 7 % 18; // some hour from 6 to 23
            CHECK(player.Come(Monday + day * Day + (hour - zone) * Hour) != CalendarTurn::Lost);
        }
    }
}

TEST_CASE("an older record, collected in the morning, waits for its stored noon") {
    CalendarSaveData record{.NextDayTimestamp = Monday + Day + 12 * Hour,
                            .LastCollectedTimestamp = Monday + 9 * Hour,
                            .CollectedToday = true,
                            .DidShowFirstTime = true};
    CHECK(CalendarTime::TurnAt(record, Monday + Day + 9 * Hour, false) == CalendarTurn::Waiting);
    CHECK(CalendarTime::TurnAt(record, Monday + Day + 12 * Hour, false) == CalendarTurn::Next);
}

TEST_CASE("a cycle has four weeks, and its last day is the first day of the next cycle") {
    CalendarSaveData record{.DidShowFirstTime = true};
    for (int day = 1; day <= 60; ++day) {
        CAPTURE(day);
        int64_t now = Monday + day * Day + 18 * Hour;
        CalendarTime::BeginDay(record, now, false);
        CHECK(record.CurrentDay == (day == 1 ? 1 : (day - 2) % 28 + 2));
        CHECK(record.GetRunningDay() == (day - 1) % 28 + 1);
        CHECK(record.GetWeeklyTomorrow == (day > 1 && day % 7 == 1));
        record.GetWeeklyTomorrow = false; // paid
        CalendarTime::Collect(record, now);
    }
    CalendarTime::BeginDay(record, Monday + 90 * Day, true);
    CHECK(record.CurrentDay == 1);
}

TEST_CASE("a missed day also loses the week's prize") {
    CalendarSaveData record{.DayOfTheWeek = 7, .CurrentDay = 7};
    CalendarTime::Collect(record, Monday);
    CHECK(record.GetWeeklyTomorrow);
    CHECK(CalendarTime::BeginDay(record, Monday + 9 * Day, true) == CalendarTurn::Lost);
    CHECK(!record.GetWeeklyTomorrow);
}

TEST_CASE("any day of the calendar can be set") {
    for (auto [wanted, day] : {std::pair{1, 1}, {0, 1}, {8, 8}, {29, 29}, {40, 29}}) {
        CAPTURE(wanted);
        CalendarSaveData record;
        CalendarTime::SetDay(record, wanted, Monday);
        CHECK(CalendarTime::BeginDay(record, Monday, false) == CalendarTurn::Next);
        CHECK(record.CurrentDay == day);
    }
}
