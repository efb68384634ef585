/*
 * Builds text styles from an XML file and registers them. ReadStyle follows the like attributes to
 * the styles it builds on, gathers attributes and layers along that line and adds the style once
 * it's complete. Fail throws with file and line; the guard around a single style or around the
 * whole file deals with it. _text has to stay as it was loaded, since Fail counts lines in it.
 */
#include "engine/core/ContentFolders.h"
#include "engine/core/Errors.h"
#include "engine/core/Files.h"
#include "engine/draw/Text.h"
#include "engine/scene/FromText.h"

#include <pugixml.hpp>
#include <stdexcept>

namespace engine {

namespace {
class StyleReader {
public:
    explicit StyleReader(const std::filesystem::path& file) : _file(file), _text(ReadFile(file).value_or("")) {
        auto result = _document.load_buffer(_text.data(), _text.size());
        if (!result) Fail(result.offset, result.description());
    }
    void Read() {
        for (auto style : _document.child("styles").children("style"))
            Guarded("Text styles", [&] { ReadStyle(style); });
    }

private:
    void ReadStyle(const pugi::xml_node& node) {
        // A style takes the attributes and layers that it doesn't have from the style in `like`.
        std::vector<pugi::xml_node> line{node};
        // The line runs from the style itself to the farthest one it builds on. The search in it
        // stops circles: if a is like b and b is like a, the second step finds a again and fails.
        while (auto like = line.back().attribute("like")) {
            auto before = line.back().parent().find_child_by_attribute("style", "name", like.value());
            if (!before || std::ranges::find(line, before) != line.end())
                Fail(node.offset_debug(), "there is no other style \"" + std::string(like.value()) + "\"");
            line.push_back(before);
        }
        auto attribute = [&](const char* name) {
            // The nearest style wins: a size of its own hides the size of the style it is like.
            for (const auto& style : line)
                if (auto found = style.attribute(name)) return found;
            return pugi::xml_attribute();
        };
        std::string font = attribute("font").value();
        if (!ContentFolders::Has("fonts/" + font + ".ttf"))
            Fail(node.offset_debug(), "there is no font \"" + font + "\"");
        // The name comes from the node alone, not through the line, or a style without one would
        // take the name of another.
        TextStyle style{.Name = node.attribute("name").value(), .Font = Font::Find(font)};
        Take(node, attribute("size"), style.Size);
        Take(node, attribute("spacing"), style.Spacing);
        Take(node, attribute("capitals"), style.Capitals);
        // Layers aren't mixed: the first style in the line that has some gives the whole set.
        for (const auto& from : line) {
            for (auto layer : from.children("layer")) style.Layers.push_back(ReadLayer(layer, attribute));
            if (!style.Layers.empty()) break;
        }
        AddTextStyle(std::move(style));
    }

    template <class F> TextLayer ReadLayer(const pugi::xml_node& node, const F& attribute) {
        TextLayer layer;
        for (auto a : node.attributes()) {
            std::string name = a.name();
            if (name == "grow") Take(node, a, layer.Grow);
            else if (name == "soft") Take(node, a, layer.Soft);
            else if (name == "offset") Take(node, a, layer.Offset);
            else if (name == "face") Take(node, a, layer.Face);
            else if (name == "glow") Take(node, a, layer.Glow);
            else {
                // The search begins at the style being read, not at the one that owns the layer.
                // So a style can inherit a layer with top="light" and recolour it with just its
                // own attribute named light.
                auto named = attribute(a.value()); // a colour, or the name of one
                Color color;
                Take(node, named ? named : a, color);
                // Attributes count in the order of the file, so a color behind a top overwrites
                // it.
                if (name == "color") layer.Top = layer.Bottom = color;
                else if (name == "top") layer.Top = color;
                else if (name == "bottom") layer.Bottom = color;
                else Fail(node.offset_debug(), "a layer has no \"" + name + "\"");
            }
        }
        return layer;
    }
    template <class T> void Take(const pugi::xml_node& node, const pugi::xml_attribute& from, T& value) {
        // A missing attribute isn't a fault: the value keeps its default.
        if (from && !FromText(std::string_view(from.value()), value))
            Fail(node.offset_debug(),
                 std::string(from.name()) + "=\"" + from.value() + "\": " + Expected<T>() + " is wanted");
    }
    [[noreturn]] void Fail(ptrdiff_t offset, const std::string& what) const {
        auto line = 1 + std::count(_text.begin(), _text.begin() + std::clamp<ptrdiff_t>(offset, 0, ssize(_text)), '\n');
        throw std::runtime_error(_file.string() + ":" + std::to_string(line) + ": " + what);
    }

    std::filesystem::path _file;
    std::string _text;
    pugi::xml_document _document;
};
} // namespace

// A faulty style is reported with its line. The others still load.
static void ReadStyles() {
    Guarded("Text styles", [] { StyleReader(ContentFolders::Find("texts/styles.xml")).Read(); });
}
// Hands over the reader while statics are set up. The comma gives the bool its value.
static const bool ready = (ReadTextStylesWith(ReadStyles), true);

} // namespace engine
