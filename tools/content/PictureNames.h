#pragma once
#include "tools/content/Drawing.h"

// Reports what sheets and templates show and nobody has drawn. (Things of the board may wait: see ReadItems.)
void CheckPictureNames(const fs::path& content, const std::vector<Picture>& pictures);
