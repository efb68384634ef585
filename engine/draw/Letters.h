#pragma once
#include "engine/draw/Page.h"

#include <filesystem>

namespace engine {

// The shape of one letter on its page. Lengths are parts of the font size, counted from the pen on the baseline.
struct Letter {
    PageId Page = 0;
    float U0 = 0, V0 = 0, U1 = 0, V1 = 0;
    float Left = 0, Bottom = 0, W = 0, H = 0; // include the margin for outlines and shadows
    bool Empty = false;                       // true: a blank, which has no picture
};

// A letter is stored as the distance of each point to its outline, so one small picture serves every size, outline and
// shadow. Making it takes 1 ms, so worker threads help if there are many.
class LetterMaker {
public:
    // How far outlines and shadows can reach beyond a letter, in parts of the font size.
    static constexpr float Margin = 9.f / 48;

    // Returns the letter's place on a page. The pixels are only there after Finish. `box` is the letter's outline in
    // parts of the font size. `detail` is 2 for typefaces with hairlines.
    static Letter Order(std::shared_ptr<const std::string> fontFile, uint32_t id, Rect box, int detail);
    static void Finish(); // waits for all ordered letters. Called before each frame is drawn
};

} // namespace engine
