// What the game is like for players who come every day. content/economy.md explains the limits.
#include "engine/core/Tests/TestFolder.h"
#include <future>
#include <iostream>

namespace {

using Figures = std::map<std::string, double>; // those that the command `days` prints

// The automatic player plays in a process of its own, until the last order is served.
Figures PlayWeeks(const std::string& player, int seed, const std::string& data) {
    // The shell joins two programs: echo writes one order line, such as "days 70 usual", and the
    // game reads it from its standard input through the pipe.
    auto command = Format("echo days 70 %s | " OTTILIE_PROGRAM " --play - --fast --size 540x960 --seed %d --data %s",
                          player.c_str(), seed, data.c_str());
    FILE* program = popen(command.c_str(), "r");
    Figures figures;
    // A line longer than 199 characters arrives in pieces, and each piece is then parsed like a
    // line of its own.
    char line[200];
    while (std::fgets(line, sizeof line, program)) {
        std::istringstream words(line);
        std::string name;
        double figure = 0;
        // Only lines that begin with a word and a number count, so "gems 310" sets gems to 310 and
        // other output is passed over. If a name comes twice, the later figure stays.
        if (words >> name >> figure) figures[name] = figure;
    }
    // The status of a pipeline is that of its last command, so this sees the game fail, not echo.
    // The exception travels through the future and comes out at get() in CheckWeeks.
    if (pclose(program) != 0)
        throw std::runtime_error(Format("the %s player with seed %d failed", player.c_str(), seed));
    return figures;
}

struct Limit {
    std::string Figure, Meaning;
    // A bound that a test leaves out keeps its default, which CheckWeeks doesn't print.
    double Least = 0, Most = INFINITY;
};

// Players have good and bad luck, so only the middle one of seven has to keep the limits.
void CheckWeeks(const std::string& player, const std::vector<Limit>& limits) {
    // Declared before the futures so that it outlives them: their destructors wait for the
    // threads, which still use the folder.
    TestFolder folder;
    std::vector<std::future<Figures>> plays;
    // With launch::async each seed runs in its own thread, so the seven games play at once. Each
    // has a data folder of its own, or they would share one player's progress.
    for (int seed = 1; seed <= 7; ++seed)
        plays.push_back(std::async(std::launch::async, PlayWeeks, player, seed, folder.Path / std::to_string(seed)));
    std::vector<Figures> weeks;
    for (auto& play : plays) weeks.push_back(play.get());
    for (auto& limit : limits) {
        CAPTURE(limit.Meaning);
        std::vector<double> found;
        // at() throws if the game didn't print this figure, so a misspelt name fails the test
        // instead of counting as 0.
        for (auto& figures : weeks) found.push_back(figures.at(limit.Figure));
        std::ranges::sort(found);
        // Index 7 / 2 = 3 is the fourth of seven. From 40, 41, 43, 45, 50, 58 and 60 it takes 45,
        // which keeps the limits 42 and 56 though four of the others don't.
        double middle = found[found.size() / 2];
        std::cout << limit.Meaning << " (" << player << " player): " << middle << ", the middle one of";
        for (double figure : found) std::cout << " " << figure;
        if (limit.Least > 0) std::cout << ", at least " << limit.Least;
        if (limit.Most < INFINITY) std::cout << ", at most " << limit.Most;
        std::cout << "\n";
        CHECK(middle >= limit.Least);
        CHECK(middle <= limit.Most);
    }
}

} // namespace

// skip() keeps this test out of ordinary runs; doctest runs it only when told not to skip.
TEST_CASE("usual weeks: three visits a day of ten minutes each" * doctest::test_suite("long") * doctest::skip()) {
    CheckWeeks(
        "usual",
        {{.Figure = "lastOrder", .Meaning = "The last order's day", .Least = 42, .Most = 56},
         {.Figure = "gems", .Meaning = "Gems unspent in the fourth week", .Most = 400},
         {.Figure = "crowded", .Meaning = "Percent of the fourth week with fewer than four free cells", .Most = 25},
         {.Figure = "missed", .Meaning = "Minutes per visit that players wanted to play but couldn't", .Most = 3},
         {.Figure = "sketches", .Meaning = "Sketches drawn when the orders end", .Least = 72},
         {.Figure = "inVain", .Meaning = "Percent of the calendar's things that were of no use", .Most = 20}});
}

TEST_CASE("keen weeks: six visits a day of eight to twenty minutes each" * doctest::test_suite("long") *
          doctest::skip()) {
    CheckWeeks(
        "keen",
        {{.Figure = "lastOrder", .Meaning = "The last order's day", .Least = 16},
         {.Figure = "missed", .Meaning = "Minutes per visit that players wanted to play but couldn't", .Most = 3},
         {.Figure = "sketches", .Meaning = "Sketches drawn when the orders end", .Least = 72}});
}
