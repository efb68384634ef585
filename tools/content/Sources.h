#pragma once
#include "tools/content/Drawing.h"

// All pictures below content/pictures, in the order in which they are written there.
std::vector<Picture> ReadPictures(const fs::path& content);
