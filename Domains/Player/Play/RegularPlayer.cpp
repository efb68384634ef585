#include "Domains/Player/Play/RegularPlayer.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "tools/play/PlayTime.h"

static const std::vector<RegularPlayer::Kind> Kinds{{"usual", {9, 14, 20}, 10, 10},
                                                    {"keen", {7, 10, 13, 16, 19, 22}, 8, 20}};
static std::shared_ptr<RegularPlayer> playing;

RegularPlayer* RegularPlayer::Playing() { return playing.get(); }

RegularPlayer::RegularPlayer(const Kind& kind, int days, ::Buying buying) : Buying(buying), _kind(kind), _days(days) {
    Come();
}

void RegularPlayer::Come() {
    _came = Clocks::SinceBoot();
    _wish = _random.Range(float(_kind.LeastMinutes), float(_kind.MostMinutes)) * TimeUtils::SecondsInMinute;
}

static int64_t SecondsUntilNext(const std::vector<int>& hours) {
    int64_t now = Clocks::UtcNow() / 1000 % TimeUtils::SecondsInADay;
    for (int hour : hours)
        if (int64_t then = hour * TimeUtils::SecondsInAnHour; then > now) return then - now;
    return hours.front() * TimeUtils::SecondsInAnHour + TimeUtils::SecondsInADay - now;
}

void RegularPlayer::Leave(MachineHand& hand) {
    Diary.EndVisit(_wish, std::max(SecondsLeft(), 0.0));
    hand.PutAway(float(SecondsUntilNext(_kind.Hours)));
    _isDone = Day() > _days || Inject<ITasksDataProvider>()->IsOutOfContent();
    Come();
}

// People need time to think.
static MachineSkill thinks(MachineTurn::Lesson, [](MachineHand& hand) {
    static constexpr float Thought = 0.6f; // seconds
    static int touches = 0;
    if (!playing || std::exchange(touches, hand.Touches()) == hand.Touches()) return false;
    hand.Think(Thought);
    return true;
});

static MachineSkill hasEnough(MachineTurn::Habit, [](MachineHand& hand) {
    bool leaves = playing && playing->HasStayedLongEnough() && !Inject<IPopupManager>()->IsPresentingAnyPopup();
    if (leaves) playing->Leave(hand);
    return leaves;
});

// Opens the sketchbook and the shop once a day.
static MachineSkill looksAround(MachineTurn::Habit, [](MachineHand& hand) {
    static std::map<std::string, int> looked; // the day
    if (!playing || Inject<IPopupManager>()->IsPresentingAnyPopup()) return false;
    for (auto* way : {"footer/sketchbook", "footer/shop"})
        if (looked[way] != playing->Day() && hand.TapOn(way)) {
            looked[way] = playing->Day();
            return true;
        }
    return false;
});

// Things may still be flying, so it looks several times before the player leaves.
static MachineSkill findsNothing(MachineTurn::Leave, [](MachineHand& hand) {
    static constexpr int Looks = 3;
    static int looked = 0, touches = 0;
    if (!playing || Inject<IPopupManager>()->IsPresentingAnyPopup()) return false;
    if (std::exchange(touches, hand.Touches()) != hand.Touches()) looked = 0;
    if (++looked < Looks) hand.Wait(1);
    else playing->Leave(hand), looked = 0;
    return true;
});

static const RegularPlayer::Kind& KindNamed(const std::string& name) {
    auto found = std::ranges::find(Kinds, name, &RegularPlayer::Kind::Name);
    if (found == Kinds.end()) throw PlayFault("players are usual or keen, not " + name);
    return *found;
}

static PlayCommand
    days("days",
         "N usual|keen [Never|Once|Often]: comes and goes like a person until N days or all orders are over, pays with "
         "money that often, and tells what the weeks were like",
         [](PlayCall& call) -> PlayStep {
             static constexpr int Pace = 6; // draws fewer frames, with the same result
             auto days = int(call.Number());
             auto& kind = KindNamed(call.Word());
             auto buying = call.HasMore() ? EnumUtils<Buying>::GetEnumTypeForDisplayName(call.Word()) : Buying::Never;
             if (!buying) throw PlayFault("one buys Never, Once or Often");
             playing = std::make_shared<RegularPlayer>(kind, days, *buying);
             call.Time.SetPace(Pace);
             auto machine = std::make_shared<Machine>(call, 0.2f, [] { return playing->IsDone(); });
             return [machine, &time = call.Time, &statistics = call.Statistics](float seconds) {
                 playing->Diary.Look();
                 if (!(*machine)(seconds)) return false;
                 playing->Diary.Tell(statistics);
                 playing.reset();
                 time.SetPace(1);
                 return true;
             };
         });
