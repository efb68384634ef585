#pragma once
#include "engine/core/Core.h"

namespace engine {

// A piece of text that looks the same throughout. The tags are <size=75%> <color=#FF7FA3> <mspace=15> <material="name">
// <br>, closed by </size> and so on. Any other tag stays text. A line also ends at the two characters \n, because
// stored texts contain them.
struct TextSpan {
    std::string Text;
    float Scale = 1;       // a factor of the font size
    float Size = 0;        // a font size that replaces the text's own. 0: none
    float LetterWidth = 0; // makes all letters equally wide, so that clocks don't tremble
    std::string Style;     // another named text style
    std::optional<Color> Ink;
    bool NewLine = false; // this span begins a new line
};
std::vector<TextSpan> ReadRichText(std::string_view text);
std::string PlainText(std::string_view rich); // the text without its tags, with \n between lines

} // namespace engine
