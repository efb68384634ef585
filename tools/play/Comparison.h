#pragma once

class Program;

// Shows a frame. Only what changed is drawn, and nothing that lies hidden: whoever looks must not notice. Throws a
// PlayFault when the window shows anything else than the whole frame.
void ShowAndCompare(Program& program);
