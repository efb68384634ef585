#pragma once
#include "tools/content/Drawing.h"

// All pictures below content/pictures, in the order of the files.
std::vector<Picture> ReadPictures(const fs::path& content);
