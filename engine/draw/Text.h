#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/Font.h"

namespace engine {

// One coat of a text: shadow, outline, face. Lengths are parts of the font size.
struct TextLayer {
    float Grow = 0; // beyond the letter's own outline; with half of Soft at most 0.18
    float Soft = 0;
    Vec2 Offset;
    Color Top, Bottom;
    bool Face = false; // takes the colour of a <color> tag and of the label
    float Glow = 0;
};

// How a text looks, by name; see content/texts/styles.xml. All letters of a layer are drawn before the next one, so an
// outline never covers its neighbour's face.
struct TextStyle {
    std::string Name;
    engine::Font* Font = nullptr;
    float Size = 40, Spacing = 0; // canvas units; parts of the size
    std::vector<TextLayer> Layers;
    bool Capitals = false; // whatever the text says
};
void AddTextStyle(TextStyle style);                    // a second one of the same name replaces the first
const TextStyle* FindTextStyle(std::string_view name); // stays valid; never null: unknown names are reported once
bool HasTextStyle(std::string_view name);
void ReadTextStylesWith(void (*read)()); // called before the first one is looked up

ENUM(Align, Left, Centre, Right)

struct TextShape {
    float Size = 0; // 0: the style's own
    engine::Align Align = Align::Centre;
    float Wrap = 0; // longest line; 0: none
    float LineGap = 1;
};

// A text with all letters in their places. The origin is the middle of the capitals' height, at the side it is aligned
// to. Keep it until text, style or size change.
struct TextBlock {
    struct Glyph {
        const Letter* Shape;
        const TextStyle* Style;
        float X, Y, Size;
        float Width, End; // of the letter; where the pen goes on
        int Index;        // of the character, blanks counted
        int Line;
        std::optional<Color> Ink;
    };
    std::vector<Glyph> Glyphs;
    float W = 0, H = 0; // H: from the foot of the last line's capitals to the top of the first
    int Lines = 0;
};
TextBlock LayText(const TextStyle& style, std::string_view rich, const TextShape& shape);

// What moves or fades a single character.
struct CharFx {
    Vec2 Offset;
    float Scale = 1, Rotation = 0, Alpha = 1; // degrees, around the character's middle
};

struct TextPaint {
    std::optional<Color> Face; // instead of the style's own colour
    float Alpha = 1;
    std::span<const CharFx> Fx; // by character; a shorter list leaves the rest as it is
};
void DrawText(DrawList& list, const Affine& place, const TextBlock& text, const TextPaint& paint = {});

} // namespace engine
