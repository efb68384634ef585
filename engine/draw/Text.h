#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/Font.h"

namespace engine {

// One layer of a text: shadow, outline or face. Lengths are parts of the font size.
struct TextLayer {
    float Grow = 0; // how far the layer reaches beyond the letter's outline. Grow + Soft / 2 is at most 0.18
    float Soft = 0;
    Vec2 Offset;
    Color Top, Bottom;
    bool Face = false; // true: the layer takes the colour of a <color> tag and of the label
    float Glow = 0;
};

// How a text looks, by name: see content/texts/styles.xml. All letters of a layer are drawn before the next layer, so
// an outline never covers the face of the letter beside it.
struct TextStyle {
    std::string Name;
    engine::Font* Font = nullptr;
    float Size = 40, Spacing = 0; // canvas units; parts of the size
    std::vector<TextLayer> Layers;
    bool Capitals = false; // writes everything in capitals
};
void AddTextStyle(TextStyle style);                    // replaces a style of the same name
const TextStyle* FindTextStyle(std::string_view name); // never null, and stays valid. Reports unknown names once
bool HasTextStyle(std::string_view name);
void ReadTextStylesWith(void (*read)()); // called before the first style is looked up

ENUM(Align, Left, Centre, Right)

struct TextShape {
    float Size = 0; // 0: the style's own
    engine::Align Align = Align::Centre;
    float Wrap = 0; // how long a line may be. 0: as long as it is
    float LineGap = 1;
};

// A text with all letters in their places. The origin is at the side to which the text is aligned, halfway up its
// height H. Keep the block until text, style or size change.
struct TextBlock {
    struct Glyph {
        const Letter* Shape;
        const TextStyle* Style;
        float X, Y, Size;
        float Width, End; // the letter's width, and where the pen goes on
        int Index;        // the character's number in the text; blanks count, too
        int Line;
        std::optional<Color> Ink;
    };
    std::vector<Glyph> Glyphs;
    float W = 0, H = 0; // H: from the bottom of the last line's capitals to the top of the first line's
    int Lines = 0;
};
TextBlock LayText(const TextStyle& style, std::string_view rich, const TextShape& shape);

// Moves, turns, scales or fades a single character.
struct CharFx {
    Vec2 Offset;
    float Scale = 1, Rotation = 0, Alpha = 1; // degrees, around the character's middle
};

struct TextPaint {
    std::optional<Color> Face; // instead of the style's own colour
    float Alpha = 1;
    std::span<const CharFx> Fx; // one for each character. Characters beyond the end of the list don't change
};
void DrawText(DrawList& list, const Affine& place, const TextBlock& text, const TextPaint& paint = {});

} // namespace engine
