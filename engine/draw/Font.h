#pragma once
#include "engine/draw/Letters.h"

struct hb_font_t;
struct hb_face_t;

namespace engine {

// A typeface from the content folder "fonts", by its file name without the ending. All lengths are parts of the font
// size.
class Font {
public:
    explicit Font(std::string_view name);
    ~Font();
    Font(const Font&) = delete;
    // Never null. If the font is missing, it's reported once and another one is used.
    static Font* Find(std::string_view name);

    struct Placed {
        const Letter* Shape;
        float X, Y, Advance; // Advance: how far the pen moves on
        size_t Start;        // index of its first byte in the text
    };
    void Lay(std::string_view text, std::vector<Placed>& letters);

    const std::string& Name() const { return _name; }
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; }
    float CapitalHeight() const { return _capitals; }

private:
    void Shape(std::string_view text, std::vector<Placed>& letters);
    float HeightOf(char letter) const;
    Letter Order(uint32_t id);
    const Letter* ShapeOf(uint32_t id);

    std::string _name;
    std::shared_ptr<const std::string> _file;
    hb_font_t* _font = nullptr;
    float _unit = 0.001f, _ascent = 1, _descent = 0.2f, _capitals = 0.7f;
    int _detail = 1;
    std::unordered_map<uint32_t, Letter> _letters;
    std::array<Placed, 10> _digits{}; // each digit is shaped when it's first needed
};

} // namespace engine
