#pragma once

ENUM(TimerState, Inactive = 0, Running = 1, Completed = 2, Canceled = 3)
ENUM(TimerOperationType, DateBased = 0, TimeBased = 1) // counts down to a date, or by game time
ENUM(TimerType, Energy = 0, Case = 1)

// The saved part of a countdown. While the game runs, the timer itself is part of the record.
struct TimerData {
    virtual ~TimerData() = default;

    TimerOperationType OperationType{};
    std::string Id;
    Protected<float> InitialDuration = 0; // seconds
    Protected<float> SecondsLeft = 0;
    TimerState State{};
    bool IsLooping = false;
    Protected<int64_t> StartTimestamp = 0; // when the current period began
    Protected<int64_t> EndTimestamp = 0;

    FIELDS(OperationType, Id, InitialDuration, SecondsLeft, State, IsLooping, StartTimestamp, EndTimestamp)
    bool operator==(const TimerData& o) const { // ignores OperationType
        return Id == o.Id && InitialDuration == o.InitialDuration && SecondsLeft == o.SecondsLeft && State == o.State &&
               IsLooping == o.IsLooping && StartTimestamp == o.StartTimestamp && EndTimestamp == o.EndTimestamp;
    }
};

struct TimersSaveData {
    std::vector<Shared<TimerData>> Timers;
    FIELDS(Timers)
    bool operator==(const TimersSaveData&) const = default;
};
