#pragma once

// All values that a server would hold: what the sheets say, and content/values/values.json for what no sheet holds.
// Mistakes are told in the log; a missing sheet costs only its own values.
std::map<std::string, std::string> ReadLocalValues();
