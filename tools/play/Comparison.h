#pragma once

class Program;

// Shows a frame as the game does, which only draws what has changed and isn't hidden. Throws a PlayFault if the result
// differs from the completely drawn frame.
void ShowAndCompare(Program& program);
