#pragma once

struct Options;

// Plays a script through the game's own screen. 0 when all of it held, else 1, and the failed line is told.
int Play(const Options& options);
