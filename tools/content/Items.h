#pragma once
#include "tools/content/Drawing.h"

// The sheet with all ranks of all chains.
constexpr const char* catalogueSheet = "sheets/AllCollectionsNew.csv";

// The pictures of all ranks of all chains in pictures/items, named after their ID in the catalogue: item_82.
// `catalogue` is the text of that sheet, because the last good version is used if the file can't be read.
std::vector<Picture> ReadItems(const fs::path& content, const std::string& catalogue);
