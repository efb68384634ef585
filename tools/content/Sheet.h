#pragma once
#include "tools/content/Drawing.h"

// Contact sheets: finished pictures side by side, to be looked at.
struct SheetContent {
    std::vector<double> Sizes; // in pixels; none: as large as on a canvas of 1440
    std::string Ground = "#FBE9DD";
    std::vector<std::string> Names; // names of pictures, files or groups
};
std::string DrawSheet(std::vector<Picture> pictures, const SheetContent& content); // a PNG; empty if no name fits

inline constexpr const char* sheetHelp = "content sheet SOURCE OUT.png [--size PIXELS]... [--ground #RRGGBB] NAME...\n";
int MakeSheet(const std::vector<std::string>& words);
