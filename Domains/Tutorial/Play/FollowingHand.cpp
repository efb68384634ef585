// Plays what the pointing hand shows. The machine does so whenever there is a hand; the command `follow` does nothing
// else.
#include "Domains/Tutorial/Play/LearntLessons.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Scenes.h"
#include "tools/play/Machine.h"
#include "tools/play/Seen.h"

namespace {

// True means that the turn was used, by a gesture or by a short wait while the hand steps aside.
// Follow counts the time without such turns.
bool DoWhatTheHandShows(MachineHand& hand) {
    // Without an overlay there is no hand, so this leaves before asking for one.
    if (Services::All<TutorialUI>().empty()) return false;
    Inject<TutorialUI> lesson;
    auto way = lesson->HandMovement();
    // A way that ends where it starts is a tap and gets 0.05; a real drag gets 0.3.
    if (way) hand.Drag(way->first, way->second, way->first == way->second ? 0.05f : 0.3f);
    else if (lesson->StepsAside()) hand.Wait(0.1f);
    else return false;
    return true;
}

MachineSkill followHand(MachineTurn::Lesson, DoWhatTheHandShows);
MachineSkill readsHowToPlay(MachineTurn::Popup, [](MachineHand& hand) { return hand.TapOn("howToPlay/panel/close"); });

bool IsLearnt(const std::string& key) { // some lessons count as learnt before they end
    Inject<IFtueDataProvider> lessons;
    return lessons->IsCompletedKey(key) && !lessons->IsFtueActive(key);
}

PlayStep Follow(PlayCall& call) {
    auto key = call.Word();
    auto hand = std::make_shared<MachineHand>(call);
    return [=, since = 0.f, last = 0.f, begun = 0.f, lesson = std::string()](float seconds) mutable {
        static constexpr float Longest = 300; // game seconds, for one lesson
        // `since` moves only after GoOn has returned true, so GoOn is told the time since the last
        // turn began, and no new gesture starts before it agrees.
        if (!hand->GoOn(seconds - since)) return false;
        if (IsLearnt(key) || FindSeen(key)) return true;
        auto& active = Inject<IFtueDataProvider>()->ActiveFtue();
        // Without an active lesson the clock restarts each time, so the limit is for one lesson:
        // begun at 40, it fails after 340.
        if (active.empty() || active != lesson) lesson = active, begun = seconds;
        if (seconds - begun > Longest) throw PlayFault("the hand goes on and on, but " + lesson + " doesn't end");
        since = seconds;
        if (DoWhatTheHandShows(*hand)) last = seconds;
        else if (seconds - last > 30) throw PlayFault("no hand shows what to do");
        return false;
    };
}
PlayCommand follow("follow", "KEY or NAME: does what the hand shows, until that lesson is done or that object appears",
                   Follow);

PlayStep Learn(PlayCall& call) {
    auto key = call.Word();
    auto touches = int(call.Number(1e6f));
    auto machine = std::make_shared<Machine>(call, 0.1f, [key] { return IsLearnt(key); });
    // The limit on touches ends the command only while the pointer is up, so it doesn't stop in
    // the middle of a drag.
    return [=](float seconds) { return (*machine)(seconds) || (machine->Touches() >= touches && !Pointer::Down()); };
}
PlayCommand learn("learn", "KEY [TOUCHES]: plays with a plan until that lesson is done, or for so many touches", Learn);

PlayCommand lessons("lessons", "off or on: as if all were learnt, or none", [](PlayCall& call) -> PlayStep {
    auto word = call.Word();
    if (word != "off" && word != "on") throw PlayFault("lessons are off or on, not " + word);
    // The set names the lessons to leave open: "on" passes all of them, "off" passes none.
    LearnAllLessons(word == "on" ? AllLessons() : std::set<std::string>());
    Scenes::Enter(Scenes::Current());
    return {};
});

} // namespace
