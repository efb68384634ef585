#pragma once

// Writes events into named logs, one line for each. Written lines are kept even if the game is killed a moment later.
class IEventLog {
public:
    virtual ~IEventLog() = default;
    virtual void Write(const std::string& log, const std::string& line) = 0;
};
