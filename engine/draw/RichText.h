#pragma once
#include "engine/core/Core.h"

namespace engine {

// A stretch of text that looks the same. Tags: <size=75%> <color=#FF7FA3> <mspace=15> <material="name"> <br>, closed by
// </size> and so on. What is no such tag stays text. A line also ends at the two characters \n, as stored texts have
// it.
struct TextSpan {
    std::string Text;
    float Scale = 1;       // of the font size
    float Size = 0;        // instead of it
    float LetterWidth = 0; // all letters equally wide: clocks that don't tremble
    std::string Style;     // another named text style
    std::optional<Color> Ink;
    bool NewLine = false; // begins one
};
std::vector<TextSpan> ReadRichText(std::string_view text);
std::string PlainText(std::string_view rich); // without tags, lines apart by \n

} // namespace engine
