// Plays to serve the clients, by touching the screen like a player, and prints how each episode went.
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Tasks/Views/TasksStateData.h"
#include "tools/play/Machine.h"
#include "tools/play/Seen.h"
#include <iostream>

namespace {

MachineSkill serveClient(MachineTurn::Serve, [](MachineHand& hand) { return hand.TapOn("serve"); });
MachineSkill openChest(MachineTurn::Popup,
                       [](MachineHand& hand) { return hand.TapOn("episodeComplete/panel/collect"); });

// Never acts, but fails when the machine goes round in circles or waits for ever.
MachineSkill notice(MachineTurn::Check, [](MachineHand& hand) {
    static constexpr double Patience = 3600; // game seconds without a client served
    static std::pair<int32_t, size_t> served;
    static double since = 0;
    static int touches = 0;
    Inject<ITasksDataProvider> tasks;
    std::pair now(tasks->CurrentEpisodeId(), tasks->CompletedTasks().size());
    double seconds = Clocks::Now(Clock::Game);
    bool isNew = hand.Touches() < std::exchange(touches, hand.Touches());
    if (std::exchange(served, now) != now || isNew || FindSeen("noMoreContent")) since = seconds;
    if (seconds - since > Patience) throw PlayFault("the machine hasn't served a client for an hour");
    return false;
});

bool IsAnyoneReady() { // whether a client in the row can be served
    Inject<ITasksDataProvider> tasks;
    for (auto* board : Services::All<ITaskController>())
        for (auto& task : tasks->CurrentDepartmentTasks())
            if (tasks->IsOpen(task) && board->CanCompleteTask(task.OptionId)) return true;
    return false;
}

MachineSkill claimAll(MachineTurn::Popup, [](MachineHand& hand) {
    if (Inject<IPopupManager>()->CurrentPresentedPopup() != PopupType::Tasks) return false;
    // The panel is still opening.
    if (!hand.TapOn(IsAnyoneReady() ? "claimTasksButton" : "taskPanel/panel/close")) hand.Wait(0.3f);
    return true;
});

// Clients who can be served move to the front when nobody touches the screen. Fails if they can't be seen then.
MachineSkill missClient(MachineTurn::Lesson, [](MachineHand& hand) {
    static constexpr double Attention = 2, Patience = 10;
    static double missed = 0, last = 0; // game seconds
    double now = Clocks::Now(Clock::Game), passed = now - std::exchange(last, now);
    bool isFine = Inject<IPopupManager>()->IsPresentingAnyPopup() || !IsAnyoneReady() || FindSeen("serve");
    missed = isFine ? 0 : missed + std::clamp(passed, 0.0, 1.0);
    if (missed > Patience) throw PlayFault("a client can be served, but isn't visible");
    if (missed > Attention) hand.Wait(1.5f);
    return missed > Attention;
});

// One line for each episode that was played to its end.
class Diary : public Owner {
public:
    Diary() {
        TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, [this](int32_t next) { Tell(next - 1); });
        ItemObserver::AddListener<ItemEvent::ItemCaseTap>(this, [this](const GridItemPtr& item) {
            _energy += item->ConfigData().ItemDepartmentType != ItemDepartmentType::Currency;
        });
    }
    int Touches = 0;

private:
    void Tell(int32_t episode) {
        double now = Clocks::Now(Clock::Game);
        auto holds = [](CurrencyType currency) {
            return std::to_string(Inject<ICurrencyDataProvider>()->GetCurrencyAmount(currency));
        };
        std::cout << Format("episode %2d: %5.1f min played, %4d touches, %3d energy; holds ", int(episode),
                            (now - std::exchange(_since, now)) / 60, std::exchange(Touches, 0),
                            std::exchange(_energy, 0))
                  << holds(CurrencyType::Coins) << " coins, " << holds(CurrencyType::Gems) << " gems, "
                  << holds(CurrencyType::Xp) << " stars" << std::endl; // not "\n": a play may take hours
    }
    double _since = Clocks::Now(Clock::Game);
    int _energy = 0;
};

PlayCommand serve("serve", "EPISODE [N]: plays with a plan until N tasks of that episode are done", [](PlayCall& call) {
    auto episode = int32_t(call.Number());
    auto count = size_t(call.Number(0));
    auto diary = std::make_shared<Diary>();
    auto isDone = [=, tasks = Inject<ITasksDataProvider>()] {
        int32_t now = tasks->CurrentEpisodeId();
        return now > episode || (now == episode && tasks->CompletedTasks().size() >= count);
    };
    auto machine = std::make_shared<Machine>(call, 0.1f, isDone);
    return PlayStep([=](float seconds) {
        int before = machine->Touches();
        bool done = (*machine)(seconds);
        diary->Touches += machine->Touches() - before;
        return done;
    });
});

PlayCommand panel("panel", "opens all tasks in one panel", [](PlayCall&) -> PlayStep {
    Inject<IPopupManager>()->PresentPopup(PopupType::Tasks,
                                          std::make_shared<TasksStateData>(*Inject<ITaskController>()));
    return {};
});

} // namespace
