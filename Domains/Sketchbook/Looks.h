#pragma once
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"

// What the player has designed, as pictures of one size, back to front. Which ones a piece consists of, and what it
// leaves to be seen of the model's slip, stands in content/values/looks.json.
namespace Looks {
std::vector<int32_t> Finished(const ISketchBookDataProvider& books); // outfits of which nothing is missing, in order
std::vector<std::string> OnModel(const ISketchBookDataProvider& books, int32_t outfit);
std::vector<std::string> OnHanger(const ISketchBookDataProvider& books, int32_t outfit); // no shoes, bags and hats
} // namespace Looks
