#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"

// A game as scripts write it down and set it up: with names and numbers of the sheets, and nothing that depends on the
// hour. What is missing is not there; a thing that gives others and tells nothing about it is full.
struct PlayedCell {
    int32_t X = 0, Y = 0, Item = 0;
    std::optional<int32_t> Left; // items that it still gives
    std::optional<int32_t> Round, SecondsToCharge;
    std::optional<int32_t> Opens; // the episode that opens a locked box
    FIELDS(X AS("x"), Y AS("y"), Item AS("item"), Left AS("left"), Round AS("round"),
           SecondsToCharge AS("secondsToCharge"), Opens AS("opens"))
};

struct PlayedState {
    int32_t Episode = 1;
    std::set<int32_t> TasksDone;
    std::vector<PlayedCell> Cells;
    std::vector<int32_t> Stored, Gifts; // gifts: the next one first
    int32_t Sketches = 0;               // bought, from the first book on; a script's state has designed them too
    std::map<std::string, int64_t> Balances;
    std::set<std::string> Lessons; // still to be learnt
    FIELDS(Episode AS("episode"), TasksDone AS("tasksDone"), Cells AS("cells"), Stored AS("stored"), Gifts AS("gifts"),
           Sketches AS("sketches"), Balances AS("balances"), Lessons AS("lessons"))

    static PlayedState Now();
    std::string Things() const; // all that the player owns, without what the hours change
    void SetUp() const;         // the board has to be drawn anew afterwards
};

CurrencyType CurrencyNamed(const std::string& name);
void SetBalance(const std::string& currency, int64_t amount);
void DesignSketches(int32_t count); // from the first book on, as a player with enough stars would, rewards included
