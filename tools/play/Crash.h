#pragma once

// From now on a crash tells the line of the script and the functions that led to it. A build with sanitizers tells the
// functions by itself.
void TellCrashes();
