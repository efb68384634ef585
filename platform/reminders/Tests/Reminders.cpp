#include "platform/reminders/Reminders.h"
#include "engine/core/Tests/TestFolder.h"
#include <chrono>

// Runs a shell script on its own message bus, with a notification service that writes all calls to the file "calls".
static std::string OnDesktop(const TestFolder& folder, const std::string& lines) {
    WriteFile(folder.Path / "lines", "/usr/bin/python3 -m dbusmock --template notification_daemon > calls &\n"
                                     "while ! dbus-send --session --print-reply --dest=org.freedesktop.Notifications "
                                     "/org/freedesktop/Notifications org.freedesktop.Notifications.GetCapabilities"
                                     " >answer 2>&1; do sleep 0.05; done\n" +
                                         lines + "\nkill $!\n");
    std::string command = "cd " + folder.Path.string() + " && dbus-run-session -- sh lines";
    CHECK(std::system(command.c_str()) == 0);
    return ReadFile(folder.Path / "calls").value_or("");
}

static int64_t In(double seconds) {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count() + int64_t(seconds * 1000);
}

static void Plan(const TestFolder& folder, const std::vector<Reminder>& reminders) {
    WriteFile(folder.Path / "reminders", ToJson(reminders));
}

TEST_CASE("a reminder appears on the desktop at its time while no game runs, once") {
    TestFolder folder;
    Plan(folder, {{2, "You look rested", "Your energy is full.", In(1)},
                  {3, "Later", "Not yet.", In(500)},
                  {4, "Yesterday", "Too late.", In(-80'000)}});
    const std::string remind = OTTILIE_PROGRAM " --data . --remind\n";
    auto calls = OnDesktop(folder, remind + remind + "sleep 2");
    CHECK(calls.contains(R"("Studio Ottilie")"));
    CHECK(calls.contains(R"("You look rested" "Your energy is full.")"));
    CHECK(calls.find("Notify") == calls.rfind("Notify"));
}

TEST_CASE("reminders that fall due together are one message") {
    TestFolder folder;
    Plan(folder, {{1, "A present", "Come and get it.", In(1)}, {4, "New tasks", "Three of them.", In(1.5)}});
    auto calls = OnDesktop(folder, OTTILIE_PROGRAM " --data . --remind\nsleep 2.5");
    CHECK(calls.contains("Come and get it.\nThree of them."));
    CHECK(calls.find("Notify") == calls.rfind("Notify"));
}

TEST_CASE("no reminder appears between nine in the evening and nine in the morning") {
    struct Case {
        const char *Zone, *Due, *Shown;
    };
    for (auto& [zone, due, shown] : {Case{"PST8", "2026-01-05T12:00:00Z", "2026-01-05T17:00:00Z"},  // 4:00 local time
                                     Case{"CST-8", "2026-01-05T13:00:00Z", "2026-01-06T01:00:00Z"}, // 21:00
                                     Case{"CST-8", "2026-01-05T12:59:00Z", "2026-01-05T12:59:00Z"}}) {
        setenv("TZ", zone, 1);
        DateTime moment;
        REQUIRE(DateTime::Parse(due, moment));
        CHECK(DateTime::FromUnixMs(Reminders::MoveToDaytime(moment.UnixMs())).Text() == shown);
    }
    unsetenv("TZ");
    tzset();
}

TEST_CASE("a tap on a reminder reaches the game that runs") {
    TestFolder folder;
    Plan(folder, {{3, "Ready", "Your cases are full.", In(0.5)}});
    OnDesktop(folder, OTTILIE_PROGRAM " --data . --remind\n"
                                      "flock . sh -c 'sleep 1.5; dbus-send --session --type=signal "
                                      "/org/freedesktop/Notifications org.freedesktop.Notifications.ActionInvoked "
                                      "uint32:1 string:default; sleep 0.5'");
    CHECK(ReadFile(folder.Path / "tapped-reminder") == "3");
}
