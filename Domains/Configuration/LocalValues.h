#pragma once

// All values that a server would hold: those in the sheets, and content/values/values.json for everything else.
// Mistakes are logged. If a sheet is missing, only its own values are.
std::map<std::string, std::string> ReadLocalValues();
