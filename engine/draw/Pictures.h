#pragma once
#include "engine/draw/Sprite.h"

#include <filesystem>
#include <set>

namespace engine {

// By the name it has in content/pictures: "button-berry-98", "item_82". Null when there is none. The pixels come with
// the first frame that shows a picture of the same page; small windows load pages of half the size.
const Sprite* FindPicture(std::string_view name);

// Reads the list of all pictures anew; sprites found before are gone. Otherwise it happens by itself, with the first
// one.
void LoadPictures(const std::filesystem::path& folder);
// A newer list than the one that was read: sprites found before show the new pictures.
void UpdatePictures(std::string_view index);

// Pages that content/labels.txt gives a name together: "CommonUi".
const std::set<PageId>& PagesOf(std::string_view label);
std::vector<std::string> LabelsOf(const Sprite& picture);

} // namespace engine
