#pragma once

// Looks through all sheets of the content. Each mistake has its file, line, column, value and fix. What the columns may
// hold is in Columns.cpp; a cell that makes no difference to the game is a mistake, too.
std::vector<std::string> CheckSheets();
std::vector<std::string> CheckValues(); // the same for values.json; throws if it isn't JSON
