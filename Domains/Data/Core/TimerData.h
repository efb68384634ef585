#pragma once

ENUM(TimerState, Inactive = 0, Running = 1, Completed = 2, Canceled = 3)
ENUM(TimerOperationType, DateBased = 0, TimeBased = 1) // towards a moment of the wall clock, or by frame time
ENUM(TimerType, Energy = 0, Case = 1)

// What a countdown remembers when the game is closed. The save record and the running timer are one object.
struct TimerData {
    virtual ~TimerData() = default;

    TimerOperationType OperationType{};
    std::string Id;
    Protected<float> InitialDuration = 0; // seconds: the period
    Protected<float> SecondsLeft = 0;
    TimerState State{};
    bool IsLooping = false;
    Protected<int64_t> StartTimestamp = 0; // of the running period
    Protected<int64_t> EndTimestamp = 0;

    FIELDS(OperationType, Id, InitialDuration, SecondsLeft, State, IsLooping, StartTimestamp, EndTimestamp)
    bool operator==(const TimerData& o) const { // how it counts makes no difference
        return Id == o.Id && InitialDuration == o.InitialDuration && SecondsLeft == o.SecondsLeft && State == o.State &&
               IsLooping == o.IsLooping && StartTimestamp == o.StartTimestamp && EndTimestamp == o.EndTimestamp;
    }
};

struct TimersSaveData {
    std::vector<Shared<TimerData>> Timers;
    FIELDS(Timers)
    bool operator==(const TimersSaveData&) const = default;
};
