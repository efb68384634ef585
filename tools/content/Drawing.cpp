/*
 * Turns a drawing file, XML with variables, loops, conditions and stamps, into a list of pictures
 * with plain SVG bodies. ReadDrawings loads the file and its parts, and Writer takes values and
 * stamps from them before it walks the drawing. Write sends each node to the method for its tag;
 * these evaluate attributes in the current Scope and call Write again for the children, while the
 * SVG text grows in _body. TakePicture starts and ends that text for each picture. The sources
 * have to outlive the Writer, which keeps nodes and pointers into them.
 */
#include "tools/content/Drawing.h"
#include "tools/content/Expression.h"
#include "tools/content/Fault.h"
#include <charconv>
#include <pugixml.hpp>
#include <stdexcept>
#include <utility>

namespace {

// The text is kept beside the tree because line numbers are counted in it from a node's offset.
struct Source {
    fs::path File;
    std::string Text;
    pugi::xml_document Tree;

    explicit Source(const fs::path& file) : File(file), Text(ReadFile(file)) {
        auto result = Tree.load_buffer(Text.data(), Text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
        if (!result) Report(file, LineAt(Text, size_t(result.offset)), result.description(), "close the element");
    }
    // offset_debug gives -1 where it knows no position; that counts as the start of the file.
    int Line(pugi::xml_node node) const { return LineAt(Text, size_t(std::max<ptrdiff_t>(node.offset_debug(), 0))); }
};

struct Stamp { // a <define>: a drawing with parameters, used like an element
    pugi::xml_node Node;
    const Source* From;
};

class Writer {
public:
    Writer(const Source& source, std::string folder) : _source(source), _folder(std::move(folder)) {}

    // Values go into _common in the order of the parts, so a later one can use or replace an
    // earlier one.
    void TakeParts(const Source& source) {
        for (pugi::xml_node node : source.Tree.document_element().children("let")) Let(node, _common);
        TakeStamps(source);
    }
    // A later <define> replaces an earlier one of the same name.
    void TakeStamps(const Source& source) {
        for (pugi::xml_node node : source.Tree.document_element().children("define"))
            _stamps[node.attribute("name").value()] = {node, &source};
    }
    // All top-level nodes share `names`, so a <let> holds for the pictures after it. The list is
    // moved out at the end, so this can be called only once.
    std::vector<Picture> Pictures() {
        Scope names{&_common, {}};
        for (Node node : _source.Tree.document_element().children()) {
            // Set anew for each node, because an exception inside a <pack> skips the line that
            // resets it.
            _group = _folder;
            try {
                Write(node, names);
            } catch (const std::exception& wrong) { Report(_source.File, _source.Line(node), wrong.what(), ""); }
        }
        return std::move(_pictures);
    }

private:
    using Node = pugi::xml_node;

    void Children(Node parent, Scope& names) {
        for (Node child : parent.children()) Write(child, names);
    }
    // The order decides: the built-in tags come before stamps, and stamps before SVG elements, so
    // a <define> can take the place of an SVG element but not of <let>. Text outside of a picture
    // lands in _body too, but TakePicture clears that.
    void Write(Node node, Scope& names) {
        std::string_view tag = node.name();
        if (node.type() == pugi::node_pcdata) _body += node.value();
        if (node.type() != pugi::node_element || tag == "define") return;
        if (tag == "let") return Let(node, names);
        if (tag == "each") return Each(node, names);
        if (tag == "if") return If(node, names);
        if (tag == "pack") return Pack(node, names);
        if (tag == "picture") return TakePicture(node, names);
        if (auto stamp = _stamps.find(tag); stamp != _stamps.end()) return Use(node, stamp->second, names);
        if (!_drawing)
            return Report(_at->File, _at->Line(node), "<" + std::string(tag) + "> outside of a picture",
                          "put it into a <picture> or a <define>");
        Element(node, names);
    }
    Value Read(const char* text, const Scope& names) { return Fill(text, names, _definitions); }

    // Writes into the scope around it, so the value holds for later siblings. It ends with the
    // <if>, <each>, element, stamp or picture that made the scope; a <pack> makes none. Attributes
    // are taken in order, so one can use those before it.
    void Let(Node node, Scope& names) {
        for (auto attribute : node.attributes()) names.Names[attribute.name()] = Read(attribute.value(), names);
    }
    void If(Node node, Scope& names) {
        Scope inner{&names, {}};
        if (Read(node.attribute("test").value(), names).Yes()) Children(node, inner);
    }
    void Pack(Node node, Scope& names) { // its pictures are shown together, so they get pages of their own
        _group = _folder + "-" + Read(node.attribute("name").value(), names).Text;
        Children(node, names);
        _group = _folder;
    }
    // Both ends count: "0..5" gives six rounds, "5..0" none.
    static std::vector<std::string> Rounds(const std::string& text) { // "0..5" or words
        size_t dots = text.find("..");
        if (dots == std::string::npos) return Words(text);
        std::vector<std::string> numbers;
        int last = int(ToNumber(text.substr(dots + 2)));
        for (int i = int(ToNumber(text.substr(0, dots))); i <= last; i++) numbers.push_back(std::to_string(i));
        return numbers;
    }
    // The lists run side by side: x="0..2" with c="red green blue" makes three rounds, the first
    // with 0 and red.
    void Each(Node node, Scope& names) {
        std::map<std::string, std::vector<std::string>> lists;
        size_t rounds = 0;
        for (auto attribute : node.attributes()) {
            auto& list = lists[attribute.name()] = Rounds(Read(attribute.value(), names).Text);
            if (rounds && rounds != list.size()) throw std::runtime_error("the lists of <each> differ in length");
            rounds = list.size();
        }
        for (size_t i = 0; i < rounds; i++) {
            Scope inner{&names, {}};
            // Read in the outer scope, so the values of one round can't refer to each other.
            for (auto& [name, list] : lists) inner.Names[name] = Read(list[i].c_str(), names);
            Children(node, inner);
        }
    }
    // The attributes of the <define> are its parameters and their defaults. An attribute of the
    // caller that isn't among them is allowed only if a <g> around the stamp can carry it.
    void Use(Node node, const Stamp& stamp, Scope& names) {
        Scope inner{&names, {}};
        std::string around;
        for (auto attribute : node.attributes()) {
            std::string name = attribute.name();
            Value value = Read(attribute.value(), names);
            if (stamp.Node.attribute(name.c_str())) inner.Names[name] = value;
            else if (name == "transform" || name == "opacity" || name == "filter" || name == "clip-path")
                around += " " + name + "=\"" + value.Text + "\"";
            else throw std::runtime_error("<" + std::string(node.name()) + "> has no value '" + name + "'");
        }
        for (auto attribute : stamp.Node.attributes())
            if (std::string name = attribute.name(); name != "name" && !inner.Names.contains(name))
                inner.Names[name] = Read(attribute.value(), inner);
        if (!around.empty()) _body += "<g" + around + ">";
        // The nodes of the stamp belong to another tree perhaps, and their offsets only make sense
        // in the text of their own file.
        const Source* caller = std::exchange(_at, stamp.From);
        Children(stamp.Node, inner);
        _at = caller;
        if (!around.empty()) _body += "</g>";
    }
    void Element(Node node, Scope& names) {
        _body += "<" + std::string(node.name());
        for (auto attribute : node.attributes())
            _body += " " + std::string(attribute.name()) + "=\"" + Read(attribute.value(), names).Text + "\"";
        _body += ">";
        Scope inner{&names, {}};
        Children(node, inner);
        _body += "</" + std::string(node.name()) + ">";
    }

    double Number(Node node, const char* name, double usual, const Scope& names) {
        auto attribute = node.attribute(name);
        if (!attribute) return usual;
        Value value = Read(attribute.value(), names);
        if (!value.IsNumber) throw std::runtime_error(std::string(name) + "=\"" + value.Text + "\" is not a number");
        return value.Number;
    }
    // One or two numbers are repeated: "8 4" becomes 8, 4, 8, 4. Without any, the slices of
    // Picture stay as they are.
    void Slices(const std::string& text, Picture& picture) {
        std::vector<std::string> words = Words(text);
        if (words.size() == 3 || words.size() > 4) throw std::runtime_error("slices take 1, 2 or 4 numbers");
        for (size_t i = 0; i < 4 && !words.empty(); i++) picture.Slices[i] = ToNumber(words[i % words.size()]);
    }
    // The name comes first so that messages about the other values can show it, and `w` before
    // `h`, which defaults to it.
    void Describe(Node node, const Scope& names, Picture& picture) {
        picture.Name = Read(node.attribute("name").value(), names).Text;
        picture.Group = _group;
        picture.W = Number(node, "w", 100, names);
        picture.H = Number(node, "h", picture.W, names);
        if (picture.W <= 0 || picture.H <= 0) throw std::runtime_error("w and h must be above 0");
        picture.Scale = Number(node, "scale", 1, names);
        picture.Density = Number(node, "density", 1, names);
        picture.Room = Number(node, "room", 72, names);
        picture.Centred = node.attribute("centred").as_bool();
        Slices(Read(node.attribute("slices").value(), names).Text, picture);
        picture.File = _at->File;
        picture.Line = _at->Line(node);
    }
    void TakePicture(Node node, Scope& names) {
        Picture picture;
        _drawing = true;
        _body.clear();
        _definitions = {};
        try {
            Describe(node, names, picture);
            Scope inner{&names, {}};
            Children(node, inner);
            // Reading the values fills _definitions, so the <defs> can be put together only after
            // the children, though they stand in front.
            picture.Body = "<defs>" + _definitions.Text() + "</defs>" + _body;
            _pictures.push_back(std::move(picture));
        } catch (const std::exception& wrong) {
            Report(_at->File, _at->Line(node), "picture '" + picture.Name + "': " + wrong.what(), "");
        }
        _drawing = false;
    }

    const Source& _source;
    const Source* _at = &_source; // the file of the current node, for messages
    std::string _folder, _group;
    // std::less<> lets Write look up a string_view without making a string.
    std::map<std::string, Stamp, std::less<>> _stamps;
    Scope _common; // values from the parts, for all drawings
    SvgDefinitions _definitions;
    std::string _body;
    bool _drawing = false;
    std::vector<Picture> _pictures;
};

} // namespace

std::vector<Picture> ReadDrawings(const fs::path& file, const std::string& group, const std::vector<fs::path>& parts) {
    // Held by pointer, because the vector moves its elements when it grows, while the Writer and
    // its stamps keep the addresses of the sources.
    std::vector<std::unique_ptr<Source>> sources;
    sources.push_back(std::make_unique<Source>(file));
    Writer writer(*sources[0], group);
    for (const fs::path& part : parts) writer.TakeParts(*sources.emplace_back(std::make_unique<Source>(part)));
    // After the parts, so that the drawing's own stamps win over shared ones of the same name.
    writer.TakeStamps(*sources[0]);
    try {
        return writer.Pictures();
    } catch (const std::exception& wrong) {
        Report(file, 0, wrong.what(), "");
        return {};
    }
}
