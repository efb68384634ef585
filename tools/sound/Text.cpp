/*
 * Reads texts into numbered lines of words, converts words to numbers and words its error
 * messages. The current file and line are kept in static variables: ReadLines sets the file, and
 * callers set the line with AtLine before they examine it. Fail throws and so ends the work, while
 * Report prints, counts and lets the caller go on.
 */
#include "tools/sound/Text.h"
#include "engine/core/ByteMark.h"
#include <cmath>
#include <cstdarg>
#include <cstdio>
#include <fstream>
#include <iostream>
#include <sstream>

static std::string currentFile;
static int currentLine = 0;
static int reported = 0;

const std::string& TextLine::Word(size_t at) const {
    // Words.back() needs at least one word. ReadLines keeps no line without words.
    if (at >= Words.size()) Fail("something is missing after \"" + Words.back() + "\"", "complete the line");
    return Words[at];
}

std::vector<TextLine> ReadLines(const std::string& path) {
    currentFile = path;
    std::ifstream in(path);
    if (!in) Fail("cannot be read", "check the file's name and rights");
    std::vector<TextLine> lines;
    int number = 0;
    for (std::string text; std::getline(in, text);) {
        // Counts dropped lines too, so that the numbers match the file.
        TextLine line{++number, {}};
        std::istringstream words(std::string(engine::WithoutByteMark(text.substr(0, text.find("//")))));
        for (std::string word; words >> word;) line.Words.push_back(word);
        if (!line.Words.empty()) lines.push_back(line);
    }
    return lines;
}

std::vector<std::string> Split(const std::string& text, char by) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    // An empty text gives no parts, and a separator at the end adds none: "a+" gives just "a".
    for (std::string part; std::getline(in, part, by);) parts.push_back(part);
    return parts;
}

double ToNumber(const std::string& text) {
    size_t used = 0;
    double value = 0;
    try {
        value = std::stod(text, &used);
    } catch (const std::logic_error&) {}
    // "4x" stops after one character and is refused, as are "inf" and "nan", which stod accepts.
    if (used == 0 || used != text.size() || !std::isfinite(value))
        Fail("\"" + text + "\" is not a number", "write one like 4 or -.5");
    return value;
}

std::string Print(const char* format, ...) {
    char text[500];
    va_list values;
    va_start(values, format);
    // Longer texts are cut after 499 characters.
    vsnprintf(text, sizeof text, format, values);
    va_end(values);
    return text;
}

void AtLine(int number) { currentLine = number; }

static std::string Sentence(const std::string& what, const std::string& fix) {
    std::string place = currentFile + (currentLine ? ":" + std::to_string(currentLine) : "");
    return place + ": error: " + what + (fix.empty() ? "" : "; " + fix);
}

void Fail(const std::string& what, const std::string& fix) { throw Fault(Sentence(what, fix)); }

void Report(const std::string& what, const std::string& fix) {
    std::cerr << Sentence(what, fix) << "\n";
    reported++;
}

int ReportedFaults() { return reported; }
