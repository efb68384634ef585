/*
 * Checks the text of an SVG before it is drawn and throws at the first thing it objects to.
 * CheckDrawing parses the text, collects all ids, then walks the elements again in document order.
 * There it compares each element with the known ones and hands its attributes to CheckAttribute,
 * which picks one test by the attribute's value and name: reference, colour, length or path.
 * Attributes that fit none of these pass.
 */
#include "tools/content/Check.h"
#include <algorithm>
#include <charconv>
#include <pugixml.hpp>
#include <set>
#include <stdexcept>

namespace {

// Upper and lower case count, as in XML: "clipPath" is known, "clippath" isn't. An element that
// drawings are to use has to be added here first.
const std::set<std::string_view> elements = {"svg",
                                             "defs",
                                             "g",
                                             "use",
                                             "path",
                                             "rect",
                                             "circle",
                                             "ellipse",
                                             "line",
                                             "polyline",
                                             "polygon",
                                             "text",
                                             "tspan",
                                             "clipPath",
                                             "mask",
                                             "linearGradient",
                                             "radialGradient",
                                             "stop",
                                             "pattern",
                                             "filter",
                                             "style",
                                             "symbol",
                                             "feGaussianBlur",
                                             "feOffset",
                                             "feFlood",
                                             "feComposite",
                                             "feMerge",
                                             "feMergeNode",
                                             "feBlend",
                                             "feColorMatrix",
                                             "feTurbulence",
                                             "feTile",
                                             "feDisplacementMap",
                                             "feMorphology",
                                             "title"};
const std::set<std::string_view> colourful = {"fill", "stroke", "stop-color", "flood-color"};
const std::set<std::string_view> lengths = {"width", "height", "r", "rx", "ry", "stroke-width"};

// Long values, above all paths, are cut after 60 characters to keep the message readable.
[[noreturn]] void Fail(pugi::xml_node node, pugi::xml_attribute attribute, const std::string& why) {
    std::string value = attribute.value();
    if (value.size() > 60) value = value.substr(0, 60) + "...";
    throw std::runtime_error("<" + std::string(node.name()) + " " + attribute.name() + "=\"" + value + "\">: " + why);
}

// Takes a word of letters, such as "none", without looking it up, or # with 3, 6 or 8 hexadecimal
// digits. "#12345" and "rgb(1,2,3)" are refused.
bool IsColour(std::string_view text) {
    if (!text.starts_with('#'))
        return !text.empty() && std::ranges::all_of(text, [](char c) { return std::isalpha(uint8_t(c)); });
    size_t digits = text.size() - 1;
    return (digits == 3 || digits == 6 || digits == 8) &&
           std::ranges::all_of(text.substr(1), [](char c) { return std::isxdigit(uint8_t(c)); });
}

// How many numbers each letter of a path takes at a time.
int NumbersOf(char letter) {
    switch (std::tolower(letter)) {
    case 'm':
    case 'l':
    case 't': return 2;
    case 'h':
    case 'v': return 1;
    case 'c': return 6;
    case 's':
    case 'q': return 4;
    case 'a': return 7;
    case 'z': return 0;
    default: return -1;
    }
}

// Empty if the whole path can be drawn.
std::string WrongInPath(std::string_view path) {
    const char *at = path.data(), *end = at + path.size();
    char letter = 0;
    int numbers = 0;
    // A command may repeat its set of numbers without a new letter: "L1 2 3 4" has 4, a multiple
    // of 2. At least one set is needed, except after z, which takes none.
    auto complete = [&] {
        return !letter || (NumbersOf(letter) ? numbers && numbers % NumbersOf(letter) == 0 : !numbers);
    };
    while (at < end) {
        if (std::isspace(uint8_t(*at)) || *at == ',') at++;
        else if (std::isalpha(uint8_t(*at))) {
            if (!complete()) return std::string("numbers are missing or too many after ") + letter;
            letter = *at++, numbers = 0;
            if (NumbersOf(letter) < 0) return std::string("paths have no command ") + letter;
        } else if (letter && std::tolower(letter) == 'a' && (numbers % 7 == 3 || numbers % 7 == 4)) {
            if (*at != '0' && *at != '1') return "the 4th and 5th number of an arc are 0 or 1";
            at++, numbers++; // the next number may follow without a blank
        } else {
            double number;
            // from_chars takes no leading plus, so that is skipped. It stops where the number
            // can't go on, which splits "10-5" into 10 and -5.
            auto [rest, error] = std::from_chars(at + (*at == '+'), end, number);
            if (!letter || error != std::errc{})
                return "'" + std::string(at, std::min(at + 8, end)) + "' can't be drawn";
            at = rest, numbers++;
        }
    }
    return complete() ? "" : std::string("numbers are missing or too many after ") + letter;
}

// An empty result means that the value refers to nothing in this drawing. "url(#shade)" has 11
// characters, of which 5 before and 1 after the id are dropped.
std::string_view TargetOf(std::string_view name, std::string_view value) { // "url(#shade)": shade
    if (name.ends_with("href") && value.starts_with('#')) return value.substr(1);
    if (value.starts_with("url(#") && value.ends_with(')')) return value.substr(5, value.size() - 6);
    return {};
}

// References have to be tested first: fill="url(#shade)" is right, but IsColour would refuse it.
void CheckAttribute(pugi::xml_node node, pugi::xml_attribute attribute, const std::set<std::string_view>& ids) {
    std::string_view name = attribute.name(), value = attribute.value();
    if (auto target = TargetOf(name, value); !target.empty()) {
        if (!ids.contains(target)) Fail(node, attribute, "nothing has the id " + std::string(target));
    } else if (colourful.contains(name)) {
        if (!IsColour(value)) Fail(node, attribute, "not a colour; write it like #FF8000");
    } else if (lengths.contains(name)) {
        // Only the sign is tested, so units and percentages pass.
        if (value.starts_with('-')) Fail(node, attribute, "below 0");
    } else if (name == "d") {
        if (auto wrong = WrongInPath(value); !wrong.empty()) Fail(node, attribute, wrong);
    }
}

// Visits a node before its children and skips text and comments.
template <class Visit> void ForAll(pugi::xml_node above, Visit visit) {
    for (pugi::xml_node node : above.children()) {
        if (node.type() != pugi::node_element) continue;
        visit(node);
        ForAll(node, visit);
    }
}

} // namespace

void CheckDrawing(const std::string& svg) {
    pugi::xml_document tree;
    if (!tree.load_buffer(svg.data(), svg.size())) return; // the renderer's message is better
    // The ids point into the tree's own text, so `tree` has to live as long as they do.
    std::set<std::string_view> ids;
    // A separate first pass, because an element may refer to an id that comes later in the text.
    ForAll(tree, [&](pugi::xml_node node) {
        if (auto id = node.attribute("id")) ids.insert(id.value());
    });
    ForAll(tree, [&](pugi::xml_node node) {
        if (!elements.contains(node.name())) throw std::runtime_error("there is no <" + std::string(node.name()) + ">");
        for (auto attribute : node.attributes()) CheckAttribute(node, attribute, ids);
    });
}
