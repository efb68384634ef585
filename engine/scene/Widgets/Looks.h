#pragma once
#include "engine/draw/Pictures.h"
#include "engine/draw/Text.h"
#include "engine/scene/FromText.h"

// Pictures and text styles as designer fields, by their names. An empty name means none.
namespace engine {

bool FromText(std::string_view text, const Sprite*& value);
bool FromText(std::string_view text, const TextStyle*& value);
template <> inline std::string Expected<const Sprite*>() { return "the name of a picture"; }
template <> inline std::string Expected<const TextStyle*>() { return "the name of a text style"; }

// Buttons and bars are painted in several heights, so that their lines stay thin: "button-mint-98-pressed". Returns the
// smallest picture that needn't be enlarged. If there are no heights, that's "button-mint-pressed". Null if there is no
// picture at all.
const Sprite* FindSized(const std::string& name, float height, const std::string& ending = {});

template <class T> bool FromText(std::string_view text, std::optional<T>& value) {
    return text.empty() ? (value.reset(), true) : FromText(text, value.emplace());
}

} // namespace engine
