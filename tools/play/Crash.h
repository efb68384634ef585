#pragma once

// From now on, a crash prints the line of the script and the functions that led to it. In builds with sanitizers, those
// print the functions.
void TellCrashes();
