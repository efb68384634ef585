#pragma once

struct Options;

// Plays a script through the game's own screen. Returns 0 if every line passed. Otherwise prints the failed line and
// returns 1.
int Play(const Options& options);
