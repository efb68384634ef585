#include "tools/play/Script.h"
#include "tools/play/Commands.h"
#include <fcntl.h>
#include <poll.h>
#include <sstream>
#include <unistd.h>

Script::Script(const std::string& file, std::optional<int> resumedAt) : _file(file), _number(resumedAt.value_or(0)) {
    if (file != "-" && !resumedAt) _input = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    if (_input < 0 || read(_input, nullptr, 0) < 0) // a folder can be opened, but not read
        throw std::runtime_error("cannot read the script " + file + ": " + std::strerror(errno));
}

bool Script::ReadLine(bool wait) {
    if (std::exchange(_whole, false)) _line.clear();
    for (char next;;) {
        pollfd input{_input, POLLIN, 0};
        if (!wait && poll(&input, 1, 0) == 0) return false;
        _ended = read(_input, &next, 1) <= 0;
        if (_ended || next == '\n') break;
        _line += next;
    }
    _number++;
    _whole = true;
    return !_ended || !_line.empty();
}

std::optional<std::vector<std::string>> Script::Next(bool wait) {
    while (!_ended && ReadLine(wait)) {
        std::istringstream text(_line.substr(0, _line.find('#')));
        std::vector<std::string> words;
        for (std::string word; text >> word;) words.push_back(word);
        if (!words.empty()) return words;
    }
    return {};
}

std::string Script::Place() const { return _file + ":" + std::to_string(_number) + ": " + _line; }

void Script::HandOver() {
    if (_input != STDIN_FILENO) dup2(_input, STDIN_FILENO);
}
