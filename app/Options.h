#pragma once
#include <filesystem>

// How the program was started. Relative paths count from the folder in which it was started.
struct Options {
    int Width = 0, Height = 0; // the window's size in pixels; 0: as large as suits the screen
    bool Mute = false, Headless = false;
    std::optional<uint32_t> Seed;
    std::filesystem::path Data;
    std::string Scene;
    std::string Content;  // address of a content server; empty: all content is installed
    std::string Cloud;    // address of the cloud service; empty: a file on this device takes its place
    int32_t OpenedBy = 0; // the reminder that the player tapped
    bool Remind = false;  // this process only shows reminders

    // Only with the play driver:
    std::string Play;           // a script; "-" reads it from standard input
    std::string Resumed;        // where to go on in a script that an earlier process began
    std::optional<int64_t> Now; // device clock, UTC ms
    bool Fast = false;
    bool Compare = false;   // draws each frame a second time, completely, and compares the two
    std::string TimeServer; // empty: the play's own clock counts as right
    std::string Record;     // the file for the recorded sound
};

struct OptionError : std::runtime_error {
    using runtime_error::runtime_error;
};
Options ReadOptions(std::span<char* const> words); // throws an OptionError that explains the mistake
std::string OptionsHelp();
std::filesystem::path DataFolderFor(const Options& options);
