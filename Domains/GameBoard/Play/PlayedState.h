#pragma once
#include "Domains/Data/Currency/CurrencyBalanceData.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"

// A game as scripts save and load it: with names and numbers from the sheets, and nothing that depends on the time.
// Everything else is left out. A case, pack or bag without further values is full.
struct PlayedCell {
    int32_t X = 0, Y = 0, Item = 0;
    std::optional<int32_t> Left; // how many items it still gives
    std::optional<int32_t> Round, SecondsToCharge;
    std::optional<int32_t> Opens; // the episode that opens a locked box
    FIELDS(X AS("x"), Y AS("y"), Item AS("item"), Left AS("left"), Round AS("round"),
           SecondsToCharge AS("secondsToCharge"), Opens AS("opens"))
};

struct PlayedState {
    int32_t Episode = 1;
    std::set<int32_t> TasksDone;
    std::vector<PlayedCell> Cells;
    std::vector<int32_t> Stored, Gifts; // the next gift comes first
    // Sketches that were bought, starting with the first book. Loading a script's state also designs them.
    int32_t Sketches = 0;
    std::map<std::string, int64_t> Balances;
    std::set<std::string> Lessons; // the lessons that the player still has to learn
    FIELDS(Episode AS("episode"), TasksDone AS("tasksDone"), Cells AS("cells"), Stored AS("stored"), Gifts AS("gifts"),
           Sketches AS("sketches"), Balances AS("balances"), Lessons AS("lessons"))

    static PlayedState Now();
    std::string Things() const; // everything that the player owns, without values that change with time
    void SetUp() const;         // the board's scene has to be opened again afterwards
};

CurrencyType CurrencyNamed(const std::string& name);
void SetBalance(const std::string& currency, int64_t amount);
// Buys and designs sketches as a player with enough stars would, starting with the first book. Also pays the rewards.
void DesignSketches(int32_t count);
