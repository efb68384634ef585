#pragma once
#include "tools/content/Drawing.h"

// The pictures of all ranks of all chains in pictures/items, named after their id in the catalogue: item_82.
std::vector<Picture> ReadItems(const fs::path& content);
