#pragma once
#include "engine/draw/Sprite.h"

#include <filesystem>
#include <set>

namespace engine {

// Finds a picture by its name in content/pictures, like "button-berry-98" or "item_82". Null if there is none. The
// pixels are loaded by the first frame that shows a picture of the same page. Small windows load pages of half the
// size.
const Sprite* FindPicture(std::string_view name);

// Reads the list of all pictures again. Sprites that were found before are no longer valid. There is no need to call
// this first: FindPicture reads the list by itself.
void LoadPictures(const std::filesystem::path& folder);
// Takes over a newer list. Sprites that were found before show the new pictures.
void UpdatePictures(std::string_view index);

// The pages that content/labels.txt puts under one label, like "CommonUi".
const std::set<PageId>& PagesOf(std::string_view label);
std::vector<std::string> LabelsOf(const Sprite& picture);

} // namespace engine
