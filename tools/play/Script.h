#pragma once

// The lines of a script, in the order in which they are played. The class never reads ahead, so that the next process
// can continue after a restart.
//
// Lines between `each HOW restart | away 60; wait 1` and `end` are played once for each value, which replaces $HOW. A
// semicolon begins a new line. Blocks can contain other blocks.
class Script {
public:
    // "-" is standard input. A script that an earlier process has begun also continues there, after its last line.
    Script(const std::string& file, std::optional<int> resumedAt);
    ~Script() { Playing = nullptr; }
    Script(const Script&) = delete;
    static inline const Script* Playing = nullptr;

    // The next line without comments, as words. Empty if no line has arrived yet or the script has ended.
    std::optional<std::vector<std::string>> Next(bool wait);
    bool Ended() const { return _ended; }
    int Number() const { return _number; }
    std::string Place() const; // "board.play:12: drag cell 2,4 cell 3,4"
    void HandOver();           // makes the script the standard input of the next process

private:
    bool ReadLine(bool wait);
    std::string _file, _line;
    int _input = 0, _number = 0;
    bool _ended = false, _whole = false;
};
