#pragma once
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"

// What the player has designed, as a list of pictures to draw over each other, back to front. looks.json says which
// pictures a piece of clothing has, and how much of the model's slip stays visible.
namespace Looks {
std::vector<int32_t> Finished(const ISketchBookDataProvider& books); // ids of outfits whose pieces are all designed
// The model always wears the sketch `newest`, even if others have replaced it.
std::vector<std::string> OnModel(const ISketchBookDataProvider& books, int32_t outfit, int32_t newest = 0);
std::vector<std::string> OnHanger(const ISketchBookDataProvider& books, int32_t outfit); // without shoes, bags and hats
} // namespace Looks
