#pragma once
#include <string>
#include <vector>

// Contact sheets: finished pictures side by side, to be looked at.
inline constexpr const char* sheetHelp = "content sheet SOURCE OUT.png [--size PIXELS]... [--ground #RRGGBB] NAME...\n";
int MakeSheet(const std::vector<std::string>& words);
