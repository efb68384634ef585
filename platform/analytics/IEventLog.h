#pragma once

// Takes down what happens in the game, a line for each event, in logs by name. What was written is kept, also when the
// game is killed a moment later.
class IEventLog {
public:
    virtual ~IEventLog() = default;
    virtual void Write(const std::string& log, const std::string& line) = 0;
};
