#pragma once
#include <stdexcept>
#include <string>
#include <vector>

struct TextLine {
    int Number;
    std::vector<std::string> Words;
    const std::string& Word(size_t at) const; // fails if there is no such word
};

// The lines of a text, without comments and empty lines. Later messages name this file.
std::vector<TextLine> ReadLines(const std::string& path);
std::vector<std::string> Split(const std::string& text, char by);
double ToNumber(const std::string& text);
[[gnu::format(printf, 1, 2)]] std::string Print(const char* format, ...);

// Messages name the file and the current line: "game.effects:12: error: WHAT; MEND".
struct Fault : std::runtime_error {
    using runtime_error::runtime_error;
};
void AtLine(int number);
[[noreturn]] void Fail(const std::string& what, const std::string& fix);
void Report(const std::string& what, const std::string& fix); // prints the mistake. The build continues
int ReportedFaults();
