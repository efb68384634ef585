#pragma once
#include "tools/content/Drawing.h"

// Every rank of every chain in pictures/items, named by the id that the catalogue gives it: item_82.
std::vector<Picture> ReadItems(const fs::path& content);
