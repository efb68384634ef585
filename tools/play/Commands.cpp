#include "tools/play/Commands.h"
#include "engine/scene/Canvas.h"
#include "tools/play/Seen.h"
#include <charconv>
#include <iostream>

static std::map<std::string, PlayEntry>& Entries() {
    static std::map<std::string, PlayEntry> entries;
    return entries;
}
static std::map<std::string, PlayPlace::Find>& Places() {
    static std::map<std::string, PlayPlace::Find> places;
    return places;
}
const std::map<std::string, PlayEntry>& PlayCommands() { return Entries(); }

static std::string lastAnswer;
const std::string& LastAnswer() { return lastAnswer; }
void Answer(const std::string& text) {
    lastAnswer = text;
    if (!text.empty()) std::cout << "         " << text << std::endl;
}

PlayCommand::PlayCommand(std::string name, std::string help, Begin begin) {
    Entries()[std::move(name)] = {std::move(help), begin, nullptr};
}
PlayCommand::PlayCommand(std::string name, std::string help, Simple begin) {
    Entries()[std::move(name)] = {std::move(help), nullptr, nullptr, begin};
}
PlayQuestion::PlayQuestion(std::string name, std::string help, void (*ask)(PlayCall&)) {
    Entries()[std::move(name)] = {std::move(help), nullptr, ask};
}
static std::vector<void (*)()>& Starts() {
    static std::vector<void (*)()> starts;
    return starts;
}
const std::vector<void (*)()>& PlayStarts() { return Starts(); }
PlayStart::PlayStart(void (*answer)()) { Starts().push_back(answer); }
PlayPlace::PlayPlace(std::string name, Find find) { Places()[std::move(name)] = find; }

std::string PlayWords::Word() {
    if (Words.empty()) throw PlayFault("something is missing at the end of the line");
    std::string word = std::move(Words.front());
    Words.erase(Words.begin());
    return word;
}

static std::optional<float> ToNumber(std::string_view text) {
    float value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    bool sane = std::abs(value) <= 1e9f; // neither infinite nor "nan"
    if (error != std::errc() || end != text.data() + text.size() || !sane) return {};
    return value;
}

float PlayWords::Number() {
    std::string word = Word();
    if (auto value = ToNumber(word)) return *value;
    throw PlayFault("\"" + word + "\" is not a number");
}

float PlayWords::Number(float otherwise) { return HasMore() ? Number() : otherwise; }

std::string PlayWords::Rest() {
    std::string rest = Word();
    while (HasMore()) rest += " " + Word();
    return rest;
}

static std::optional<Vec2> ToPixel(const std::string& word) {
    size_t comma = word.find(',');
    if (comma == word.npos) return {};
    auto x = ToNumber(std::string_view(word).substr(0, comma)), y = ToNumber(std::string_view(word).substr(comma + 1));
    if (!x || !y) return {};
    return Vec2{*x, *y};
}

Vec2 PlayWords::Where(bool touches) {
    std::string word = Word();
    if (auto pixel = ToPixel(word)) return Screen::Shown().ToWorld(*pixel);
    if (auto place = Places().find(word); place != Places().end()) return place->second(Word());
    auto seen = FindSeen(word);
    if (!seen) throw PlayFault("no \"" + word + "\" can be seen");
    if (touches) CheckReachable(*seen);
    return seen->Area.Centre();
}
