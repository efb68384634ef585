#pragma once

// Looks through all sheets of the content and names each mistake with its file, line, column, value and mend. Sheets
// that the game already reads are read too; a cell that makes no difference to the game is a mistake there.
std::vector<std::string> CheckSheets();
