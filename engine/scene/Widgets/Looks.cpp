/*
 * Turns names from the designer into pictures and text styles, and picks the painted height that
 * suits a given size.
 */
#include "engine/scene/Widgets/Looks.h"

namespace engine {

bool FromText(std::string_view text, const Sprite*& value) {
    value = FindPicture(text);
    return value || text.empty();
}

bool FromText(std::string_view text, const TextStyle*& value) {
    value = HasTextStyle(text) ? FindTextStyle(text) : nullptr;
    return value || text.empty();
}

const Sprite* FindSized(const std::string& name, float height, const std::string& ending) {
    const Sprite* found = nullptr;
    for (int drawn : {34, 46, 52, 80, 98, 100, 138, 150, 170, 224}) {
        // The heights rise, so the smallest fitting picture ends the search. The 5% of slack lets
        // a picture 98 high serve a height of 103.
        if (found && found->H >= height * 0.95f) break;
        if (auto* sprite = FindPicture(name + "-" + std::to_string(drawn) + ending)) found = sprite;
    }
    return found ? found : FindPicture(name + ending);
}

} // namespace engine
