#pragma once
#include "engine/draw/Sprite.h"

#include <filesystem>

namespace engine {

// Reads the list of all pictures. Their pixels come with the first frame that shows one of the same page; small windows
// load pages of half the size.
void LoadPictures(const std::filesystem::path& folder);

// By the name it has in content/pictures: "button-berry-98", "item_82". Null when there is none.
const Sprite* FindPicture(std::string_view name);

} // namespace engine
