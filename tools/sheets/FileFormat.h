#pragma once
#include <string>
#include <string_view>

// Spreadsheet programs call many formats CSV. The game reads UTF-8 with commas between the cells. Says what is wrong
// with the text of a sheet, like "line 1: there are tabs between the cells; ...", or nothing.
std::string WrongFormat(std::string_view text);
