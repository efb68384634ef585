#pragma once
#include "tools/content/Drawing.h"

// All pictures below content/pictures, in the order of the files. `catalogue` is the text that ReadItems needs.
std::vector<Picture> ReadPictures(const fs::path& content, const std::string& catalogue);
