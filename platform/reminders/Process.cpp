#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "platform/reminders/Desktop.h"

#include <csignal>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

using namespace engine;

static bool ClaimList(int& handle) { // the claim lasts while the handle is open
    handle = open((DataFolder() / "reminders.lock").c_str(), O_RDONLY | O_CREAT | O_CLOEXEC, 0600);
    return handle >= 0 && flock(handle, LOCK_EX | LOCK_NB) == 0;
}

static void OpenGame(int32_t reminder) {
    int folder = open(DataFolder().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    bool runs = flock(folder, LOCK_EX | LOCK_NB) != 0;
    close(folder);
    if (runs) Reminders::TellTapped(reminder);
    else StartThisProgram({"--opened-by", std::to_string(reminder)});
}

namespace {

constexpr double LookAgain = 20;                // seconds until the list is read again
constexpr int64_t Forgotten = 24 * 3600 * 1000; // ms after which a shown reminder no longer matters

class ReminderProcess {
public:
    int Run() {
        _desktop.Tapped = [this](uint32_t number) { Open(number); };
        _desktop.Closed = [this](uint32_t number) {
            std::erase_if(_shown, [&](auto& s) { return s.Number == number; });
        };
        while (Look()) _desktop.Wait(std::min(LookAgain, _untilNext));
        return 0;
    }

private:
    struct Shown {
        int32_t Id;
        int64_t Due;
        uint32_t Number; // the desktop's number for this message
    };
    static int64_t Now() { return std::time(nullptr) * 1000; }

    bool Look() { // false if nothing is left to do
        auto reminders = Reminders::Read();
        TakeBackOthers(reminders);
        std::erase_if(reminders, [this](auto& reminder) { return reminder.Due <= _last; }); // already shown, or too old
        _untilNext = LookAgain;
        for (auto& reminder : reminders) _untilNext = std::min(_untilNext, double(reminder.Due - Now()) / 1000);
        if (_untilNext <= 0) Show(reminders);
        return !reminders.empty() || !_shown.empty();
    }
    // Shows the reminders of one minute. If more have fallen due while the computer slept, the next call shows them.
    void Show(std::vector<Reminder> reminders) {
        std::ranges::sort(reminders, {}, &Reminder::Due);
        _last = reminders.front().Due + Reminders::Together;
        std::erase_if(reminders, [this](auto& reminder) { return reminder.Due > _last; });
        Reminder message = reminders.front();
        for (size_t i = 1; i < reminders.size(); ++i) message.Text += "\n" + reminders[i].Text;
        if (auto number = _desktop.Show(message))
            for (auto& reminder : reminders) _shown.push_back({reminder.Id, reminder.Due, number});
    }
    void TakeBackOthers(const std::vector<Reminder>& reminders) {
        std::erase_if(_shown, [&](auto& shown) {
            bool listed =
                std::ranges::any_of(reminders, [&](auto& r) { return r.Id == shown.Id && r.Due == shown.Due; });
            if (!listed) _desktop.TakeBack(shown.Number);
            return !listed || shown.Due + Forgotten < Now();
        });
    }
    void Open(uint32_t number) {
        auto shown = std::ranges::find(_shown, number, &Shown::Number);
        if (shown != _shown.end()) OpenGame(shown->Id);
    }

    Desktop _desktop;
    std::vector<Shown> _shown;
    double _untilNext = 0;                       // seconds
    int64_t _last = Now() - Reminders::Together; // reminders up to this time have been shown
};

} // namespace

bool Reminders::IsShowing() {
    int lock = -1;
    bool free = ClaimList(lock);
    close(lock);
    return !free;
}

int Reminders::Show() {
    try {
        Desktop();                       // throws if there is no desktop
        if (daemon(0, 0) != 0) return 1; // the game doesn't wait for this process, which outlives it
        signal(SIGCHLD, SIG_IGN);        // this process doesn't wait for a game that it starts
        int lock = -1;
        return ClaimList(lock) ? ReminderProcess().Run() : 0;
    } catch (const std::exception&) { return 1; } // there is no desktop
}
