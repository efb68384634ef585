#pragma once
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"

// What the player has designed, as a list of pictures to draw over each other, back to front. looks.json says which
// pictures a piece of clothing has, and how much of the model's slip stays visible.
namespace Looks {
std::vector<int32_t> Finished(const ISketchBookDataProvider& books); // ids of outfits whose pieces are all designed
std::vector<std::string> OnModel(const ISketchBookDataProvider& books, int32_t outfit);
std::vector<std::string> OnHanger(const ISketchBookDataProvider& books, int32_t outfit); // without shoes, bags and hats
} // namespace Looks
