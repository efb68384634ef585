#include "engine/draw/Text.h"
#include "engine/core/Log.h"
#include "engine/draw/RichText.h"

namespace engine {

static void (*readStyles)() = nullptr;
void ReadTextStylesWith(void (*read)()) { readStyles = read; }

static std::map<std::string, std::unique_ptr<TextStyle>, std::less<>>& Styles() {
    static std::map<std::string, std::unique_ptr<TextStyle>, std::less<>> styles;
    if (readStyles) std::exchange(readStyles, nullptr)();
    return styles;
}

void AddTextStyle(TextStyle style) {
    auto& kept = Styles()[style.Name];
    if (kept) *kept = std::move(style);
    else kept = std::make_unique<TextStyle>(std::move(style));
}

bool HasTextStyle(std::string_view name) { return Styles().contains(name); }

const TextStyle* FindTextStyle(std::string_view name) {
    if (auto found = Styles().find(name); found != Styles().end()) return found->second.get();
    LogError("There is no text style \"" + std::string(name) + "\"");
    Color ink = Color::Hex(0x5A2A45);
    AddTextStyle(
        {std::string(name), Font::Find("Fredoka-SemiBold"), 40, 0, {{.Top = ink, .Bottom = ink, .Face = true}}});
    return Styles().find(name)->second.get();
}

static std::string InCapitals(std::string text) {
    for (size_t i = 0; i < text.size(); ++i) {
        auto letter = uint8_t(text[i]);
        bool isAccented = i > 0 && text[i - 1] == '\xC3' && letter >= 0xA0 && letter < 0xBF && letter != 0xB7;
        if (isAccented || (letter >= 'a' && letter <= 'z')) text[i] -= 'a' - 'A';
    }
    return text;
}

namespace {
class Typesetter {
public:
    Typesetter(const TextStyle& style, const TextShape& shape) : _style(style), _shape(shape) {
        _size = shape.Size > 0 ? shape.Size : style.Size;
    }

    TextBlock Set(std::string_view rich) {
        for (const TextSpan& span : ReadRichText(rich)) {
            if (span.NewLine) EndLine(_text.Glyphs.size());
            if (!span.Text.empty()) Add(span);
        }
        EndLine(_text.Glyphs.size());
        Align();
        return std::move(_text);
    }

private:
    struct Line {
        size_t First, End;
        float W;
    };

    void Add(const TextSpan& span) {
        const TextStyle& style = span.Style.empty() ? _style : *FindTextStyle(span.Style);
        float size = span.Size > 0 ? span.Size : _size * span.Scale;
        std::string capitals = style.Capitals ? InCapitals(span.Text) : "";
        _letters.clear();
        style.Font->Lay(style.Capitals ? capitals : span.Text, _letters);
        for (const Font::Placed& letter : _letters) {
            float width = letter.Advance * size, space = style.Spacing * size, aside = 0;
            if (span.LetterWidth > 0) space = span.LetterWidth - width, aside = space / 2;
            float x = _pen + aside + letter.X * size;
            _pen += width + space;
            _text.Glyphs.push_back(
                {letter.Shape, &style, x, letter.Y * size, size, width, _pen, int(_text.Glyphs.size()), 0, span.Ink});
            if (span.Text[letter.Start] == ' ') _afterBlank = _text.Glyphs.size(), _blankEnd = _pen;
            else if (_shape.Wrap > 0 && _pen > _shape.Wrap && _afterBlank > LineStart()) Break();
        }
    }
    size_t LineStart() const { return _lines.empty() ? 0 : _lines.back().End; }
    // The word that no longer fits begins the next line.
    void Break() {
        float moved = _blankEnd;
        EndLine(_afterBlank);
        for (size_t i = LineStart(); i < _text.Glyphs.size(); i++) {
            _text.Glyphs[i].X -= moved;
            _pen = _text.Glyphs[i].End -= moved;
        }
    }
    void EndLine(size_t end) {
        float width = 0;
        for (size_t i = LineStart(); i < end; i++) {
            const auto& glyph = _text.Glyphs[i];
            float spacing = glyph.Style->Spacing * glyph.Size; // there is none behind the last letter
            if (!glyph.Shape->Empty) width = std::max(width, glyph.End - spacing);
        }
        _lines.push_back({LineStart(), end, width});
        _pen = 0;
        _afterBlank = 0;
    }
    void Align() {
        const Font& font = *_style.Font;
        float step = _size * (font.Ascent() + font.Descent()) * _shape.LineGap;
        float capitals = font.CapitalHeight() * _size, all = step * float(_lines.size() - 1);
        float side = _shape.Align == Align::Left ? 0 : _shape.Align == Align::Centre ? 0.5f : 1;
        for (size_t i = 0; i < _lines.size(); i++) {
            const Line& line = _lines[i];
            for (size_t k = line.First; k < line.End; k++) {
                auto& glyph = _text.Glyphs[k];
                glyph.X -= line.W * side;
                glyph.Y += all / 2 - step * float(i) - capitals / 2;
                glyph.Line = int(i);
            }
            _text.W = std::max(_text.W, line.W);
        }
        _text.H = all + capitals;
        _text.Lines = int(_lines.size());
    }

    const TextStyle& _style;
    const TextShape& _shape;
    TextBlock _text;
    std::vector<Line> _lines;
    std::vector<Font::Placed> _letters;
    float _size, _pen = 0, _blankEnd = 0;
    size_t _afterBlank = 0;
};

// Draws a letter of one layer.
struct LetterBrush {
    DrawList& List;
    const Affine& Place;
    const TextPaint& Paint;
    float PixelsPerUnit; // window pixels for one unit of the text

    void Draw(const TextBlock::Glyph& glyph, const TextLayer& layer) const {
        Spot spot = SpotOf(glyph, layer.Offset);
        if (spot.Alpha <= 0 || spot.Pixels <= 0) return;
        Letter shape = Trimmed(*glyph.Shape, layer, spot.Pixels);
        float size = glyph.Size;
        DrawList::Corner* q = List.Quad(DrawList::Kind::Letter, shape.Page);
        SetCorners(q, spot.Place,
                   {spot.Pen.X + shape.Left * size, spot.Pen.Y + shape.Bottom * size, shape.W * size, shape.H * size});
        q[0].U = q[3].U = shape.U0, q[1].U = q[2].U = shape.U1;
        q[0].V = q[1].V = shape.V1, q[2].V = q[3].V = shape.V0;
        SetColours(q, glyph, layer, spot.Alpha, shape);
        SetEdge(q, layer, spot.Pixels);
    }

private:
    struct Spot {
        Affine Place;
        Vec2 Pen;
        float Pixels, Alpha; // Pixels: the font size in the window
    };
    Spot SpotOf(const TextBlock::Glyph& glyph, Vec2 offset) const {
        float size = glyph.Size, pixels = size * PixelsPerUnit;
        Vec2 pen{glyph.X + offset.X * size, glyph.Y + offset.Y * size};
        if (size_t(glyph.Index) >= Paint.Fx.size()) return {Place, pen, pixels, Paint.Alpha};
        const CharFx& fx = Paint.Fx[size_t(glyph.Index)];
        Vec2 middle{glyph.Width / 2, glyph.Style->Font->CapitalHeight() * size / 2};
        Affine moved = Affine::Place(pen + middle + fx.Offset, fx.Rotation, {fx.Scale, fx.Scale});
        return {Place * moved, middle * -1, pixels * fx.Scale, Paint.Alpha * fx.Alpha};
    }

    // The stored margin is wide enough for the widest shadow. A face needs only a pixel of it.
    static Letter Trimmed(Letter shape, const TextLayer& layer, float pixels) {
        float spare = LetterMaker::Margin - layer.Grow - layer.Soft / 2 - 1.5f / pixels;
        float cut = std::clamp(spare, 0.f, std::min(shape.W, shape.H) / 2);
        float du = (shape.U1 - shape.U0) / shape.W * cut, dv = (shape.V1 - shape.V0) / shape.H * cut;
        shape.U0 += du, shape.U1 -= du, shape.V0 += dv, shape.V1 -= dv;
        shape.Left += cut, shape.Bottom += cut, shape.W -= 2 * cut, shape.H -= 2 * cut;
        return shape;
    }

    void SetColours(DrawList::Corner* q, const TextBlock::Glyph& glyph, const TextLayer& layer, float alpha,
                    const Letter& shape) const {
        // In a text that fades, the layers below fade before the face. They would shine through it and make it muddy.
        if (glyph.Style->Layers.size() > 1)
            alpha = layer.Face ? alpha * (3 - alpha * (3 - alpha)) : alpha * alpha * alpha;
        Color top = layer.Top, bottom = layer.Bottom;
        if (layer.Face && glyph.Ink) top = bottom = *glyph.Ink;
        else if (layer.Face && Paint.Face) top = bottom = *Paint.Face;
        Color lower = bottom, upper = bottom;
        if (top != bottom) { // the gradient runs from the baseline to the height of the capitals, and on beyond both
            float capitals = glyph.Style->Font->CapitalHeight();
            lower = Mix(bottom, top, shape.Bottom / capitals);
            upper = Mix(bottom, top, (shape.Bottom + shape.H) / capitals);
        }
        q[0].Ink = q[1].Ink = Ink(lower.Faded(alpha), layer.Glow);
        q[2].Ink = q[3].Ink = upper == lower ? q[0].Ink : Ink(upper.Faded(alpha), layer.Glow);
    }

    static void SetEdge(DrawList::Corner* q, const TextLayer& layer, float pixels) {
        constexpr float Range = 2 * LetterMaker::Margin; // the distance between the stored values 0 and 1
        float edge = 0.5f - layer.Grow / Range, steepness = Range / std::max(1.4f / pixels, layer.Soft);
        for (int i = 0; i < 4; i++) q[i].P = edge, q[i].Q = steepness;
    }
};
} // namespace

TextBlock LayText(const TextStyle& style, std::string_view rich, const TextShape& shape) {
    return Typesetter(style, shape).Set(rich);
}

void DrawText(DrawList& list, const Affine& place, const TextBlock& text, const TextPaint& paint) {
    LetterBrush brush{list, place, paint, place.Scale() * list.PixelsPerUnit};
    size_t layers = 0;
    for (const auto& glyph : text.Glyphs) layers = std::max(layers, glyph.Style->Layers.size());
    for (size_t layer = 0; layer < layers; layer++)
        for (const auto& glyph : text.Glyphs)
            if (!glyph.Shape->Empty && layer < glyph.Style->Layers.size())
                brush.Draw(glyph, glyph.Style->Layers[layer]);
}

} // namespace engine
