#pragma once
#include <filesystem>

// How the program was started. Folders and files count from where the player stands.
struct Options {
    int Width = 0, Height = 0; // of the window; none: what suits the screen
    bool Mute = false, Headless = false;
    std::optional<uint32_t> Seed;
    std::filesystem::path Data;
    std::string Scene;
    std::string Content;  // address of a content server; none: all of it is installed
    std::string Cloud;    // address of the cloud service; none: a file on this device stands in
    int32_t OpenedBy = 0; // the reminder that the player tapped
    bool Remind = false;  // this process only shows reminders

    // Only with the play driver:
    std::string Play;           // a script, "-" reads from standard input
    std::string Resumed;        // goes on in a script that an earlier process began
    std::optional<int64_t> Now; // device clock, UTC ms
    bool Fast = false;
    bool Compare = false;   // each picture with one that is drawn whole
    std::string TimeServer; // none: the play's own clock is right
    std::string Record;     // what it sounds like
};

struct OptionError : std::runtime_error {
    using runtime_error::runtime_error;
};
Options ReadOptions(std::span<char* const> words); // throws an OptionError that tells what is wrong
std::string OptionsHelp();
std::filesystem::path DataFolderFor(const Options& options);
