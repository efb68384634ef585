#include "tools/play/Script.h"
#include "engine/core/Files.h"
#include "tools/play/Commands.h"
#include <fcntl.h>
#include <poll.h>
#include <sstream>
#include <sys/mman.h>
#include <unistd.h>

// ---- blocks

static std::string Trimmed(const std::string& text) {
    auto from = text.find_first_not_of(' '), to = text.find_last_not_of(' ');
    return from == std::string::npos ? "" : text.substr(from, to + 1 - from);
}
static std::vector<std::string> Split(const std::string& text, char at) {
    std::vector<std::string> parts;
    std::istringstream all(text);
    for (std::string part; std::getline(all, part, at);) parts.push_back(part);
    return parts;
}
static std::string Replaced(std::string text, const std::string& what, const std::string& with) {
    for (size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}

struct Line {
    std::string Text;
    size_t Number; // the line's number in the file
};

// The lines up to the end of this block, repeated for each value.
static std::vector<Line> Unrolled(const std::vector<std::string>& lines, size_t& at) {
    std::vector<Line> played;
    for (; at < lines.size() && Trimmed(lines[at]) != "end"; ++at) {
        std::istringstream words(lines[at]);
        std::string each, name, values;
        if (!(words >> each) || each != "each") {
            played.push_back({lines[at], at + 1});
            continue;
        }
        words >> name;
        std::getline(words, values);
        auto block = Unrolled(lines, ++at);
        for (auto& value : Split(values, '|'))
            for (auto& line : block)
                for (auto& part : Split(Replaced(line.Text, "$" + name, Replaced(Trimmed(value), ";", "\n")), '\n'))
                    played.push_back({part, line.Number});
    }
    return played;
}

static const std::string numberMark = " #line "; // in blocks, it separates each line from its number

// ---- reading

static int Open(const std::string& file) {
    auto text = ReadFile(file);
    if (!text || text->find("\neach ") == std::string::npos) return open(file.c_str(), O_RDONLY | O_CLOEXEC);
    size_t first = 0;
    std::string played;
    for (auto& line : Unrolled(Split(*text, '\n'), first))
        played += line.Text + numberMark + std::to_string(line.Number) + "\n";
    int unrolled = memfd_create("script", MFD_CLOEXEC);
    if (write(unrolled, played.data(), played.size()) < 0) return -1;
    lseek(unrolled, 0, SEEK_SET);
    return unrolled;
}

Script::Script(const std::string& file, std::optional<int> resumedAt) : _file(file), _number(resumedAt.value_or(0)) {
    Playing = this;
    if (file != "-" && !resumedAt) _input = Open(file);
    if (_input < 0 || read(_input, nullptr, 0) < 0) // folders can be opened but not read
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

std::string Script::Place() const {
    size_t mark = _line.rfind(numberMark);
    bool unrolled = mark != _line.npos;
    auto number = unrolled ? _line.substr(mark + numberMark.size()) : std::to_string(_number);
    return _file + ":" + number + ": " + _line.substr(0, mark);
}

void Script::HandOver() {
    if (_input != STDIN_FILENO) dup2(_input, STDIN_FILENO);
}
