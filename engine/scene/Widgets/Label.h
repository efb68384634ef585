#pragma once
#include "engine/scene/Drawable.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Widgets/Looks.h"

namespace engine {

ENUM(VerticalAlign, Top, Middle, Bottom)

// A text in its object's rectangle. The height of the capitals is centred, so that the text looks centred in buttons.
class Label : public Drawable {
public:
    const std::string& Text() const { return _text; }
    std::string ShownText() const override; // the text without its tags
    Rect ShownArea() override;              // the rectangle around the letters if the object has no size
    void SetText(std::string text);
    void SetStyle(const TextStyle* style);
    const TextStyle& Style() const;
    void SetSize(float size); // 0: the style's own
    // The look of the label while neither style nor size is set. Buttons give their labels a look this way.
    void Inherit(const TextStyle* style, float size);
    Color Tint() const; // the colour of the letters' face
    void SetTint(Color color) { _tint = color; }
    void SetSlant(Vec2 degrees);                   // how far letters lean to the right, and lines rise
    void SetBend(float radius);                    // 0: straight
    void SetLayerColor(size_t layer, Color color); // colours a layer of this label's letters. 0 is the rearmost layer

    const TextBlock& Block(); // all letters with their places
    // One for each character, including blanks, to move, turn, scale or fade it.
    std::vector<CharFx>& Letters();

    void Created() override { Adjust(); }
    void Resized() override { _laid = false; }
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _text, _style, _size, _tint, _align, _vertical, _wrap, _shrink, _fit, _lineGap, _bend, _margin,
           &Label::SetText, &Label::SetStyle, &Label::SetSize, &Label::SetTint, &Label::SetBend)

private:
    void Adjust();
    Rect Inside(Rect area) const;
    float Side() const;
    Vec2 Middle(Rect area);
    void LayOut();
    void ShrinkToFit(Rect area, TextShape& shape);
    void Bend();
    std::span<const CharFx> AllFx();

    std::string _text;
    const TextStyle *_style = nullptr, *_inherited = nullptr;
    float _size = 0, _inheritedSize = 0;
    std::optional<Color> _tint;
    engine::Align _align = engine::Align::Centre;
    VerticalAlign _vertical = VerticalAlign::Middle;
    bool _wrap = false;   // true: lines end at the rectangle's width
    bool _shrink = false; // true: a text that is too large for the rectangle gets smaller
    Fit _fit = Fit::None; // the rectangle follows the text
    float _lineGap = 1;
    Padding _margin; // how much stays free inside of the rectangle
    Vec2 _slant;     // the tangents of both angles
    float _bend = 0; // radius of a circle below the text, on which it stands. Negative: a circle above it

    bool _laid = false;
    TextBlock _block;
    std::unique_ptr<TextStyle> _own; // the label's own style, once SetLayerColor has changed a colour
    std::vector<CharFx> _letters, _bent, _all;
};

// Hides all letters. Then one after the other appears with a little jump.
Tween PunchLetters(Ref<Label> label, float secondsEach, float apart);

} // namespace engine
