#pragma once

// Checks all sheets of the content, and values.json. Returns the mistakes, each with its file, line, column, value and
// fix. Columns.cpp says what each column may hold. A cell that makes no difference to the game is also a mistake.
std::vector<std::string> CheckSheets();
std::vector<std::string> CheckValues();    // checks only values.json. Throws if it isn't JSON
std::vector<std::string> CheckTemplates(); // checks all templates and scenes
