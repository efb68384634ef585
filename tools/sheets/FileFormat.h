#pragma once
#include <string>
#include <string_view>

// Spreadsheet programs call many formats CSV, but the game only reads UTF-8 with commas between the cells. Returns what
// is wrong with the text of a sheet, like "line 1: the file has tabs between the cells; ...", or an empty text.
std::string WrongFormat(std::string_view text);
