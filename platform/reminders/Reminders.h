#pragma once
#include "engine/core/Record.h"
#include <filesystem>

// A message of the desktop that comes at its time, also when the game is closed by then.
struct Reminder {
    int32_t Id = 0; // of several with one id the last counts
    std::string Title, Text;
    int64_t Due = 0; // UTC ms
    FIELDS(Id, Title, Text, Due)
};

// The list lies in the player's folder. Another process, this same program without a window, waits there for the time
// of each, shows them, and takes back what has left the list. It ends with its work.
class Reminders {
public:
    static void Write(const std::vector<Reminder>& reminders); // and starts that process when there is something to do
    static std::vector<Reminder> Read();
    static int Show();       // is that process
    static bool IsShowing(); // it runs
    // UTC ms. What would ring between 21:00 and 9:00 of the device's clock rings at nine.
    static int64_t MoveToDaytime(int64_t due);

    // One that is tapped while the game runs waits in a file until the game takes it.
    static void TellTapped(int32_t reminder);
    static bool IsTapped();
    static std::optional<int32_t> TakeTapped();
};

pid_t StartThisProgram(std::vector<std::string> options); // with the same player's data
