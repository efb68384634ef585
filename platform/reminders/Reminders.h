#pragma once
#include "engine/core/Record.h"
#include <filesystem>

// A desktop notification that appears at its time, even if the game is closed.
struct Reminder {
    int32_t Id = 0; // a new reminder replaces the one with the same id
    std::string Title, Text;
    int64_t Due = 0; // UTC ms
    FIELDS(Id, Title, Text, Due)
};

// The list of reminders is a file in the player's folder. A second process, this same program without a window, shows
// each reminder at its time and removes shown ones that are no longer in the list. It ends when nothing is left to do.
class Reminders {
public:
    static constexpr int64_t Together = 60 * 1000;             // ms; reminders within this time share one message
    static void Write(const std::vector<Reminder>& reminders); // also starts the process if necessary
    static std::vector<Reminder> Read();
    static int Show();       // runs the process
    static bool IsShowing(); // whether the process is running
    // UTC ms. Moves reminders between 21:00 and 9:00, by the device's clock, to nine o'clock.
    static int64_t MoveToDaytime(int64_t due);

    // A reminder that is tapped while the game runs is kept in a file until the game reads it.
    static void TellTapped(int32_t reminder);
    static bool IsTapped();
    static std::optional<int32_t> TakeTapped();
};

pid_t StartThisProgram(std::vector<std::string> options); // starts another process with the same data folder
