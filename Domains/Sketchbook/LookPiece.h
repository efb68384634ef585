#pragma once
#include "engine/core/Errors.h"
#include "engine/core/Record.h"

// How the model wears a sketch. looks.json has a list of them for each outfit, back to front.
struct LookPiece {
    int32_t Sketch = 0;
    std::vector<std::string> Layers; // the places where it is drawn: back, on, over, neck, top
    std::string Slip;                // what stays visible of the model's slip: top, skirt or none. Empty: all of it
    std::string Hair, Hand;          // "smooth" and "closed" replace the model's head and arms
    std::vector<int32_t> Until;      // any of these sketches replaces this one
    FIELDS(Sketch AS("sketch"), Layers AS("layers"), Slip AS("slip"), Hair AS("hair"), Hand AS("hand"),
           Until AS("until"))
    bool Has(std::string_view layer) const { return std::ranges::count(Layers, layer); }
};
using OutfitLooks = std::map<int32_t, std::vector<LookPiece>>; // by outfit id
