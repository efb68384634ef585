#include "platform/reminders/Reminders.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Task.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;

static std::filesystem::path File() { return DataFolder() / "reminders"; }

std::vector<Reminder> Reminders::Read() {
    std::vector<Reminder> reminders;
    ReadLastGood(File(), [&](const std::string& text) {
        if (!FromJson(text, reminders)) throw FormatError("the file isn't a list of reminders");
    });
    return reminders;
}

pid_t StartThisProgram(std::vector<std::string> options) {
    options.insert(options.begin(), {"ottilie", "--data", DataFolder().string()});
    std::vector<char*> words;
    for (auto& option : options) words.push_back(option.data());
    words.push_back(nullptr);
    pid_t child = 0;
    posix_spawn(&child, "/proc/self/exe", nullptr, nullptr, words.data(), environ);
    return child;
}

// The new process goes to the background at once. If it reports that there is no desktop, this run doesn't try again.
static void StartToShow() {
    static std::atomic<bool> hasDesktop = true;
    if (!hasDesktop) return;
    int result = 0;
    waitpid(StartThisProgram({"--remind"}), &result, 0);
    hasDesktop = result == 0;
}

void Reminders::Write(const std::vector<Reminder>& reminders) {
    try {
        if (reminders.empty()) DeleteFile(File());
        else WriteFile(File(), ToJson(reminders));
    } catch (const FileError& fault) { return LogWarning(fault.what(), "Reminders"); }
    if (!reminders.empty() && !IsShowing()) RunOnWorker(StartToShow);
}

int64_t Reminders::MoveToDaytime(int64_t due) {
    static constexpr int Morning = 9, Evening = 21;
    time_t seconds = due / 1000;
    std::tm local = *std::localtime(&seconds);
    if (local.tm_hour >= Morning && local.tm_hour < Evening) return due;
    if (local.tm_hour >= Evening) ++local.tm_mday;
    local.tm_hour = Morning;
    local.tm_min = local.tm_sec = 0;
    local.tm_isdst = -1; // summer time may begin or end in between
    return int64_t(mktime(&local)) * 1000;
}

static std::filesystem::path TappedFile() { return DataFolder() / "tapped-reminder"; }

void Reminders::TellTapped(int32_t reminder) { WriteFile(TappedFile(), std::to_string(reminder)); }
bool Reminders::IsTapped() { return exists(TappedFile()); }
std::optional<int32_t> Reminders::TakeTapped() {
    if (!IsTapped()) return {};
    auto text = ReadFile(TappedFile());
    DeleteFile(TappedFile());
    return std::atoi(text.value_or("").c_str());
}
