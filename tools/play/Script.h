#pragma once

// The lines of a played script as they come. Nothing is read ahead: after a restart the next process goes on where this
// one stopped.
//
// Lines between `each HOW restart | away 60; wait 1` and `end` count once for each value, with $HOW replaced by it; a
// semicolon begins a new line. Such blocks may stand in each other.
class Script {
public:
    // "-" is standard input; so is a script that an earlier process has begun, at the line it had reached.
    Script(const std::string& file, std::optional<int> resumedAt);
    ~Script() { Playing = nullptr; }
    Script(const Script&) = delete;
    static inline const Script* Playing = nullptr;

    // The next words, without comments and empty lines. Nothing: none has come yet, or it has ended.
    std::optional<std::vector<std::string>> Next(bool wait);
    bool Ended() const { return _ended; }
    int Number() const { return _number; }
    std::string Place() const; // "board.play:12: drag cell 2,4 cell 3,4"
    void HandOver();           // becomes the standard input of the next process

private:
    bool ReadLine(bool wait);
    std::string _file, _line;
    int _input = 0, _number = 0;
    bool _ended = false, _whole = false;
};
