/*
 * Treats several labels that show the same text as one, or a single label if the template lists
 * none.
 */
#include "Domains/Data/Widgets/TMPTextParent.h"

void TMPTextParent::Created() {
    if (_texts.empty()) _texts.push_back(GetObject().Get<Label>());
}
void TMPTextParent::SetText(const std::string& text) {
    for (auto& label : _texts) label->SetText(text);
}
void TMPTextParent::SetBottomTextColor(Color color) {
    // With several labels, the bottom one is a layer of its own and can be tinted as a whole.
    if (_texts.size() > 1) return Bottom()->SetTint(color);
    auto& layers = Bottom()->Style().Layers; // a single label draws its own outline and shadow
    for (size_t i = 0; i < layers.size(); i++)
        if (!layers[i].Face) Bottom()->SetLayerColor(i, color);
}
void TMPTextParent::PlayLetterByLetterPunchScale(float charDuration, float charDelay,
                                                 std::function<void()> onComplete) {
    for (auto& label : _texts) Play(PunchLetters(label, charDuration, charDelay).Real());
    // Glyphs without a shape, such as spaces, don't count. With 10 letters and a delay of 0.05,
    // onComplete comes after 0.5 seconds; charDuration isn't added.
    auto letters = std::ranges::count_if(Bottom()->Block().Glyphs, [](auto& glyph) { return !glyph.Shape->Empty; });
    if (onComplete) After(RealSeconds(charDelay * float(letters)), std::move(onComplete));
}

COMPONENT(TMPTextParent)
