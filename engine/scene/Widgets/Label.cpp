/*
 * Lays out a text when it is first needed and draws it with slant, bend and effects for single
 * letters. Setters that change the layout clear _laid, and Block lays the text out again on the
 * next read, so glyphs should be read through Block. With a fit, Adjust does this at once, because
 * the object's size depends on the text. LayOut shrinks, evens out the lines and then bends, in
 * this order, as each step needs the final glyphs of the one before.
 */
#include "engine/scene/Widgets/Label.h"
#include "engine/draw/RichText.h"

namespace engine {

// The label's own copy goes before the style that was set, and that before the inherited one.
// SetStyle deletes the own copy, and references to it end there.
const TextStyle& Label::Style() const {
    if (_own) return *_own;
    if (_style) return *_style;
    return _inherited ? *_inherited : *FindTextStyle("ink");
}
std::string Label::ShownText() const { return PlainText(_text); }

Rect Label::ShownArea() {
    Rect area = GetObject().Area();
    if (area.W > 0 && area.H > 0) return GetObject().WorldArea();
    const TextBlock& block = Block();
    Vec2 at = Middle(area);
    return GetObject().WorldArea({at.X - block.W * Side(), at.Y - block.H / 2, block.W, block.H});
}

void Label::SetText(std::string text) {
    if (text == _text) return;
    _text = std::move(text);
    Adjust();
}

void Label::SetStyle(const TextStyle* style) {
    // With an own copy, even the same style must go on, to drop the colours from SetLayerColor.
    if (style == _style && !_own) return;
    _style = style;
    _own.reset();
    Adjust();
}

void Label::SetSize(float size) {
    if (std::exchange(_size, size) != size) Adjust();
}

void Label::Inherit(const TextStyle* style, float size) {
    if (style == _inherited && size == _inheritedSize) return;
    _inherited = style, _inheritedSize = size;
    Adjust();
}

Color Label::Tint() const {
    if (_tint) return *_tint;
    for (const TextLayer& layer : Style().Layers)
        if (layer.Face) return layer.Top;
    return {};
}

void Label::SetSlant(Vec2 degrees) { _slant = {std::tan(degrees.X * Radians), std::tan(degrees.Y * Radians)}; }

void Label::SetBend(float radius) {
    // Bending leaves the size of the block as it is, so the rectangle needs no new fit.
    if (std::exchange(_bend, radius) != radius) _laid = false;
}

void Label::SetLayerColor(size_t layer, Color color) {
    // Works on a copy, because other labels may share the style.
    if (!_own) _own = std::make_unique<TextStyle>(Style());
    if (layer < _own->Layers.size()) _own->Layers[layer].Top = _own->Layers[layer].Bottom = color;
    _laid = false;
}

void Label::Adjust() {
    _laid = false;
    if (_fit == Fit::None) return;
    const TextBlock& block = Block();
    Vec2 size = GetObject().Size();
    if (_fit != Fit::Height) size.X = block.W + _margin.Left + _margin.Right;
    if (_fit != Fit::Width) size.Y = block.H + _margin.Top + _margin.Bottom;
    GetObject().SetSize(size);
    // Resized clears _laid, but the new size was made from this very block, so the block stays
    // valid.
    _laid = true;
}

const TextBlock& Label::Block() {
    if (!_laid) LayOut();
    return _block;
}

Rect Label::Inside(Rect area) const {
    return {area.X + _margin.Left, area.Y + _margin.Bottom, area.W - _margin.Left - _margin.Right,
            area.H - _margin.Top - _margin.Bottom};
}

// Whether each line but the last ends with a sentence, and the last line is longer than a third of the width.
static bool BreaksAtSentences(const TextBlock& block, const TextStyle& style) {
    std::vector<Font::Placed> marks;
    // Laid in the same font, the marks yield the shapes that the last letter of a line is compared
    // with.
    style.Font->Lay(".!?", marks);
    const TextBlock::Glyph *before = nullptr, *start = nullptr; // the last letter seen, the first of its line
    for (auto& glyph : block.Glyphs) {
        if (glyph.Shape->Empty) continue;
        if (!start || glyph.Line != start->Line) {
            if (start && std::ranges::find(marks, before->Shape, &Font::Placed::Shape) == marks.end()) return false;
            start = &glyph;
        }
        before = &glyph;
    }
    return start && before->End - start->X > block.W / 3;
}

// Avoids a last line with a single word. If possible, lines break where a sentence ends. Otherwise the text becomes as
// narrow as it can. Neither adds a line.
static void EvenOut(TextBlock& block, const TextStyle& style, const std::string& text, TextShape shape) {
    float widest = shape.Wrap, tooNarrow = block.W / float(block.Lines);
    while (block.W - tooNarrow > style.Size / 4) {
        shape.Wrap = (tooNarrow + block.W) / 2;
        auto narrower = LayText(style, text, shape);
        // A long word can make the block wider than the wrap. An equal width must count as too
        // narrow, or the search would repeat the same step forever.
        if (narrower.Lines > block.Lines || narrower.W >= block.W) tooNarrow = shape.Wrap;
        else block = std::move(narrower);
    }
    constexpr int Steps = 8;
    for (int i = 0; i <= Steps; i++) {
        // Goes from the narrowest width to the full one and takes the first that fits. If none
        // does, the evened block stays.
        shape.Wrap = std::lerp(block.W, widest, float(i) / Steps);
        auto wider = LayText(style, text, shape);
        if (wider.Lines == block.Lines && BreaksAtSentences(wider, style)) {
            block = std::move(wider);
            return;
        }
    }
}

void Label::LayOut() {
    _laid = true;
    Rect area = Inside(GetObject().Area());
    // The inherited size counts only if neither size nor style is set. A size of 0 leaves the
    // choice to the style.
    TextShape shape{_size > 0 || _style ? _size : _inheritedSize, _align, _wrap ? area.W : 0, _lineGap};
    _block = LayText(Style(), _text, shape);
    if (_shrink && area.W > 0) ShrinkToFit(area, shape);
    // ShrinkToFit has left its smaller size in the shape, so the new layouts use it too.
    if (_wrap && _block.Lines > 1) EvenOut(_block, Style(), _text, shape);
    _bent.clear();
    if (_bend != 0) Bend();
}

void Label::ShrinkToFit(Rect area, TextShape& shape) {
    float size = shape.Size > 0 ? shape.Size : Style().Size;
    for (int tries = 0; tries < 12; tries++) {
        float fits = std::min(area.W / std::max(_block.W, 1.f), area.H > 0 ? area.H / std::max(_block.H, 1.f) : 1);
        if (fits >= 1) return;
        // Without wrapping, a text 300 wide in 200 goes from size 60 to 40 at once. With wrapping,
        // a step takes 8 percent at most, so 60 becomes 55.2 first.
        size *= _wrap ? std::max(fits, 0.92f) : fits; // a smaller text may need fewer lines
        shape.Size = size;
        _block = LayText(Style(), _text, shape);
    }
}

// Turns each character and moves it onto a circle below the text. The circles of all lines have the same centre.
void Label::Bend() {
    for (const auto& glyph : _block.Glyphs) {
        float radius = _bend + glyph.Y - _block.Glyphs.front().Y;
        // The distance along the line becomes an arc of the same length. With a radius of 100, a
        // letter at 50 turns by 0.5 radians, about 29 degrees, and sinks by about 12.
        float x = glyph.X + glyph.Width / 2, turn = radius != 0 ? x / radius : 0;
        _bent.push_back(
            {.Offset = {radius * std::sin(turn) - x, radius * (std::cos(turn) - 1)}, .Rotation = -turn / Radians});
    }
}

std::vector<CharFx>& Label::Letters() {
    _letters.resize(Block().Glyphs.size());
    return _letters;
}

std::span<const CharFx> Label::AllFx() {
    if (_bent.empty()) return _letters;
    if (_letters.empty()) return _bent;
    // Offsets and turns of both add up. Scale and alpha come from the letters alone, since Bend
    // does not set them.
    _all = _bent;
    for (size_t i = 0; i < std::min(_all.size(), _letters.size()); i++) {
        _all[i].Offset = _all[i].Offset + _letters[i].Offset;
        _all[i].Rotation += _letters[i].Rotation;
        _all[i].Scale = _letters[i].Scale, _all[i].Alpha = _letters[i].Alpha;
    }
    return _all;
}

float Label::Side() const { return _align == Align::Left ? 0 : _align == Align::Centre ? 0.5f : 1; }

// At the side the text is aligned to, halfway up the text.
Vec2 Label::Middle(Rect area) {
    area = Inside(area);
    float half = Block().H / 2, y = area.Y + area.H / 2;
    if (_vertical == VerticalAlign::Top) y = area.Y + area.H - half;
    if (_vertical == VerticalAlign::Bottom) y = area.Y + half;
    return {area.X + area.W * Side(), y};
}

void Label::Draw(DrawList& list, const DrawContext& context) {
    const TextBlock& block = Block();
    Vec2 at = Middle(context.Area);
    // Leans the letters first and then lets the lines rise. The product in the fourth term keeps
    // the area of the text unchanged.
    Affine slant{1, _slant.Y, _slant.X, 1 + _slant.X * _slant.Y, at.X, at.Y};
    DrawText(list, context.Matrix * slant, block, {_tint, context.Alpha, AllFx()});
}

Tween PunchLetters(Ref<Label> label, float secondsEach, float apart) {
    std::vector<float> starts;
    float next = 0;
    for (auto& glyph : label->Block().Glyphs) {
        starts.push_back(next);
        // A blank takes no time of its own. For "a b" with 0.1 apart, the starts are 0, 0.1 and
        // 0.1, and with 0.3 for each letter the whole lasts 0.4.
        if (!glyph.Shape->Empty) next += apart;
    }
    float length = std::max(0.f, next - apart) + secondsEach;
    return Animate(0, length, length, [=](float time) {
        auto& letters = label->Letters();
        // The text may change while this runs, so the number of letters can differ from that of
        // the starts.
        for (size_t i = 0; i < std::min(letters.size(), starts.size()); i++) {
            float part = (time - starts[i]) / secondsEach;
            letters[i].Alpha = part < 0 ? 0 : 1;
            letters[i].Scale = 1 + 0.3f * std::sin(std::clamp(part, 0.f, 1.f) * Pi);
        }
    });
}

COMPONENT(Label)

} // namespace engine
