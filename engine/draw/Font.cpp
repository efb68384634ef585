#include "engine/draw/Font.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Errors.h"
#include "engine/core/Files.h"

#include <hb-ot.h>
#include <hb.h>

namespace engine {

static hb_font_t* Open(const std::string& file) {
    hb_blob_t* blob = hb_blob_create(file.data(), unsigned(file.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    hb_font_t* font = hb_font_create(face);
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    return font;
}

Font::Font(std::string_view name) : _name(name) {
    auto file = ReadFile(ContentFolders::Find("fonts/" + _name + ".ttf"));
    _file = std::make_shared<std::string>(file ? std::move(*file) : std::string());
    _font = Open(*_file);
    _unit = 1.f / float(std::max(1u, hb_face_get_upem(hb_font_get_face(_font))));
    hb_font_extents_t size{};
    if (hb_font_get_h_extents(_font, &size)) {
        _ascent = float(size.ascender) * _unit;
        _descent = -float(size.descender) * _unit;
    }
    _capitals = HeightOf('H');
    _detail = HeightOf('-') < 0.05f ? 2 : 1; // hairlines
}

float Font::HeightOf(char letter) const {
    hb_codepoint_t id = 0;
    hb_glyph_extents_t box{};
    bool known = hb_font_get_nominal_glyph(_font, hb_codepoint_t(letter), &id);
    return known && hb_font_get_glyph_extents(_font, id, &box) ? -float(box.height) * _unit : 0.7f;
}

Font::~Font() { hb_font_destroy(_font); }

Font* Font::Find(std::string_view name) {
    static std::map<std::string, std::unique_ptr<Font>, std::less<>> fonts;
    if (auto found = fonts.find(name); found != fonts.end()) return found->second.get();
    std::unique_ptr<Font> font;
    try {
        font = std::make_unique<Font>(name);
    } catch (...) {
        ReportCurrentException("A text");
        constexpr std::string_view Usual = "Fredoka-SemiBold";
        if (name == Usual) throw;
        return Find(Usual);
    }
    return fonts.emplace(name, std::move(font)).first->second.get();
}

Letter Font::Order(uint32_t id) {
    hb_glyph_extents_t box{};
    if (!hb_font_get_glyph_extents(_font, id, &box)) return {.Empty = true};
    float left = float(box.x_bearing) * _unit, top = float(box.y_bearing) * _unit;
    float wide = float(box.width) * _unit, high = -float(box.height) * _unit;
    return LetterMaker::Order(_file, id, {left, top - high, wide, high}, _detail);
}

const Letter* Font::ShapeOf(uint32_t id) {
    auto [at, fresh] = _letters.try_emplace(id);
    if (fresh) at->second = Order(id);
    return &at->second;
}

// Counters change in every frame, and shaping takes ten times as long as everything else about a text. Digits don't
// move because of their neighbours, so numbers are put together from digits that were shaped once.
void Font::Lay(std::string_view text, std::vector<Placed>& letters) {
    if (text.find_first_not_of("0123456789") != text.npos) return Shape(text, letters);
    for (size_t i = 0; i < text.size(); i++) {
        Placed& digit = _digits[size_t(text[i] - '0')];
        if (!digit.Shape) {
            std::vector<Placed> alone;
            Shape(text.substr(i, 1), alone);
            digit = alone.front();
        }
        letters.push_back(digit);
        letters.back().Start = i;
    }
}

void Font::Shape(std::string_view text, std::vector<Placed>& letters) {
    static hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, int(text.size()));
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(_font, buffer, nullptr, 0);
    unsigned count = 0;
    auto* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    auto* places = hb_buffer_get_glyph_positions(buffer, &count);
    for (unsigned i = 0; i < count; i++) {
        // Fredoka moves a "V" so close to what stands before it that both look like one. That only suits an "A".
        if (i + 1 < count && text[glyphs[i + 1].cluster] == 'V' && text[glyphs[i].cluster] != 'A')
            places[i].x_advance = hb_font_get_glyph_h_advance(_font, glyphs[i].codepoint);
        letters.push_back({ShapeOf(glyphs[i].codepoint), float(places[i].x_offset) * _unit,
                           float(places[i].y_offset) * _unit, float(places[i].x_advance) * _unit, glyphs[i].cluster});
    }
}

} // namespace engine
