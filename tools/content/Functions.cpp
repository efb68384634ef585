/*
 * The functions that expressions can call. CallFunction finds one by its name and wraps the values
 * in a Given, which checks them as the function asks for them. Some functions return numbers,
 * colours or path data; others store a gradient, filter or clip path in the SvgDefinitions and
 * return its url. Named goes back through Fill, so a value in its list may itself be an
 * expression.
 */
#include "tools/content/Functions.h"
#include "tools/content/Colours.h"
#include "tools/content/Files.h"
#include <cmath>
#include <functional>
#include <numbers>
#include <stdexcept>

namespace {

// The arguments of a function. Numbers with a default may be left out.
struct Given {
    // Both are references to what the caller holds, so a Given must not be kept after the call.
    const std::vector<Value>& Values;
    SvgDefinitions& Store;

    double Number(size_t i) const {
        // Positions count from 0 here, but from 1 in the message.
        if (i >= Values.size()) throw std::runtime_error("value " + std::to_string(i + 1) + " is missing");
        if (!Values[i].IsNumber) throw std::runtime_error("'" + Values[i].Text + "' is not a number");
        return Values[i].Number;
    }
    // The default replaces only a value left out; a text in its place still throws.
    double Number(size_t i, double usual) const { return i < Values.size() ? Number(i) : usual; }
    std::string Text(size_t i) const { return i < Values.size() ? Values[i].Text : ""; }
};

double Turn(double degrees) { return degrees * std::numbers::pi / 180; }

// Ends with a space, so that pairs can simply be joined.
std::string Pair(const std::string& name, double value) { return name + "=\"" + Value(value).Text + "\" "; }

// "#F00 #0F0@.3 #00F/.5": colours from start to end, with their place after @ and their opacity after /
std::string Stops(const std::string& text) {
    std::string stops;
    std::vector<std::string> words = Words(text);
    for (size_t i = 0; i < words.size(); i++) {
        std::string& word = words[i];
        // Spreads the colours evenly: three get 0, .5 and 1, and a single one gets 0. In the
        // example above, @.3 moves the second from .5 to .3.
        double where = words.size() > 1 ? double(i) / double(words.size() - 1) : 0, opaque = 1;
        // Cuts off everything after @ first, so a word with both must give the opacity before the
        // place: #0F0/.5@.3 works, but #0F0@.3/.5 throws because ".3/.5" is no number.
        if (size_t at = word.find('@'); at != std::string::npos) where = ToNumber(word.substr(at + 1)), word.erase(at);
        if (size_t at = word.find('/'); at != std::string::npos) opaque = ToNumber(word.substr(at + 1)), word.erase(at);
        stops += "<stop " + Pair("offset", where) + Pair("stop-opacity", opaque) + "stop-color=\"" + word + "\"/>";
    }
    return stops;
}

Value Along(const Given& g) {
    // The places are fractions of the painted shape's box; without them the gradient runs from top
    // to bottom.
    return g.Store.Add("linearGradient",
                       Pair("x1", g.Number(1, 0)) + Pair("y1", g.Number(2, 0)) + Pair("x2", g.Number(3, 0)) +
                           Pair("y2", g.Number(4, 1)),
                       Stops(g.Text(0)));
}

Value Around(const Given& g) {
    return g.Store.Add("radialGradient",
                       Pair("cx", g.Number(1, .5)) + Pair("cy", g.Number(2, .5)) + Pair("r", g.Number(3, .5)),
                       Stops(g.Text(0)));
}

Value Blur(const Given& g) {
    // The filter's area reaches half the shape's size beyond each side, as a blur is cut off where
    // the area ends.
    return g.Store.Add("filter", R"(x="-50%" y="-50%" width="200%" height="200%")",
                       "<feGaussianBlur " + Pair("stdDeviation", g.Number(0)) + "/>");
}

// Blur, distance, opacity and colour of a shadow that falls straight down.
Value Shadow(const Given& g) {
    std::string colour = g.Values.size() > 3 ? g.Text(3) : "#5A1F3E";
    // The blurred outline is moved down as "b", the flood of colour is kept only where "b" is, and
    // the picture is laid on top. The empty feMergeNode takes the result of the step before it, so
    // the order of the steps matters.
    return g.Store.Add("filter", R"(x="-50%" y="-50%" width="200%" height="200%")",
                       "<feGaussianBlur in=\"SourceAlpha\" " + Pair("stdDeviation", g.Number(0)) + "/><feOffset " +
                           Pair("dy", g.Number(1)) + "result=\"b\"/><feFlood flood-color=\"" + colour + "\" " +
                           Pair("flood-opacity", g.Number(2)) +
                           "/><feComposite in2=\"b\" operator=\"in\"/><feMerge><feMergeNode/>"
                           "<feMergeNode in=\"SourceGraphic\"/></feMerge>");
}

Value Box(const Given& g) {
    double x = g.Number(0), y = g.Number(1), w = g.Number(2), h = g.Number(3);
    // No corner is larger than half the shorter side: a box of 10 by 4 with radius 5 gets 2.
    // Otherwise the straight edges would run backwards.
    double r = std::min({g.Number(4, 0), w / 2, h / 2});
    auto t = [](double number) { return Value(number).Text + " "; };
    // The last flag makes the arcs turn clockwise, which fits the way the path runs: along the
    // top, then down the right side.
    std::string arc = "A" + t(r) + t(r) + "0 0 1 ";
    return "M" + t(x + r) + t(y) + "H" + t(x + w - r) + arc + t(x + w) + t(y + r) + "V" + t(y + h - r) + arc +
           t(x + w - r) + t(y + h) + "H" + t(x + r) + arc + t(x) + t(y + h - r) + "V" + t(y + r) + arc + t(x + r) +
           t(y) + "Z";
}

Value Round(const Given& g) {
    double x = g.Number(0), y = g.Number(1), rx = g.Number(2), ry = g.Number(3, rx);
    auto t = [](double number) { return Value(number).Text + " "; };
    // Two half arcs, because SVG draws nothing for an arc that ends where it began.
    std::string arc = "A" + t(rx) + t(ry) + "0 1 1 ";
    return "M" + t(x - rx) + t(y) + arc + t(x + rx) + t(y) + arc + t(x - rx) + t(y) + "Z";
}

// A random number between the first two arguments, always the same for the same third one.
Value Chance(const Given& g) {
    // The shift leaves 53 bits, which a double holds exactly, so the part is at least 0 and below
    // 1. Without the added word, the seeds 1 and 2 would give nearly the same part, as the last
    // byte of a fingerprint hardly reaches its upper bits.
    double part = double(Fingerprint(g.Text(2) + "chance") >> 11) / double(1ull << 53);
    return g.Number(0) + (g.Number(1) - g.Number(0)) * part;
}

// Continues a path to the right, around the front of a ring, in n rounded folds. Arguments: the ring's middle, half its
// width, how far its front dips, n, and the depth of the folds. Fold i begins at the angle
// -90 + 180 * i / n + 5 * sin(720 * i / n).
Value Hem(const Given& g) {
    double x = g.Number(0), y = g.Number(1), rx = g.Number(2), dip = g.Number(3), n = g.Number(4), depth = g.Number(5);
    auto t = [](double number) { return Value(number).Text + " "; };
    // The sine is 0 at both ends, so the folds begin at -90 and end at 90 degrees and only those
    // between shift. With n = 3 the borders are about -90, -34.3, 34.3 and 90.
    auto angle = [&](double i) { return Turn(-90 + 180 * i / n + 5 * std::sin(Turn(720 * i / n))); };
    std::string path;
    for (double i = 0; i < n; i++) {
        // Each fold ends at the angle where the next begins, so the curves join. The path has no
        // M: the one it continues must have reached x - rx, y.
        double a = angle(i), b = angle(i + 1), left = x + rx * std::sin(a), right = x + rx * std::sin(b);
        double from = y + dip * std::cos(a), to = y + dip * std::cos(b);
        // Varies the depth from .8 to 1.5 times the given one, but always alike for the same i;
        // fold 0 gets about 1.25.
        double deep = depth * (.8 + .7 * std::fabs(std::sin(Turn(i * 130 + 40))));
        // Both control points lie below the ends of the fold, which makes it bulge downwards.
        path += "C" + t(left + (right - left) * .05) + t(from + deep * 1.1) + t(left + (right - left) * .8) +
                t(to + deep) + t(right) + t(to);
    }
    return path;
}

Value Pick(const Given& g) {
    std::vector<std::string> words = Words(g.Text(1));
    if (words.empty()) throw std::runtime_error("pick needs words to choose from");
    // Drops decimals and starts again after the last word: 5 picks the third of three. The result
    // is a text, even if the word is a number.
    return words.at(size_t(g.Number(0)) % words.size());
}

// In the list "sky #9CCBEF milk #FFF9F2", the value of "sky" is #9CCBEF.
Value Named(const Given& g) {
    std::vector<std::string> words = Words(g.Text(1));
    // Takes the first match and steps over pairs, so a value is never mistaken for a name. Fill
    // turns a numeral into a number; its scope is empty, so expressions in the list can use
    // functions but no variables.
    for (size_t i = 0; i + 1 < words.size(); i += 2)
        if (words[i] == g.Text(0)) return Fill(words[i + 1], {}, g.Store);
    if (g.Values.size() > 2) return g.Values[2];
    throw std::runtime_error("'" + g.Text(0) + "' is not in the list");
}

// The names as expressions write them. sin and cos take degrees.
const std::map<std::string, std::function<Value(const Given&)>> functions = {
    {"along", Along},
    {"around", Around},
    {"blur", Blur},
    {"shadow", Shadow},
    {"cut", [](const Given& g) { return g.Store.Add("clipPath", "", "<path d=\"" + g.Text(0) + "\"/>"); }},
    {"box", Box},
    {"round", Round},
    {"mix", [](const Given& g) { return MixColours(g.Text(0), g.Text(1), g.Number(2)); }},
    {"light", [](const Given& g) { return MixColours(g.Text(0), "#FFFFFF", g.Number(1)); }},
    {"dark", [](const Given& g) { return MixColours(g.Text(0), "#3A0F2C", g.Number(1)); }},
    {"deep", [](const Given& g) { return DeepColour(g.Text(0), g.Number(1)); }},
    {"min", [](const Given& g) { return std::min(g.Number(0), g.Number(1)); }},
    {"max", [](const Given& g) { return std::max(g.Number(0), g.Number(1)); }},
    {"abs", [](const Given& g) { return std::abs(g.Number(0)); }},
    {"floor", [](const Given& g) { return std::floor(g.Number(0)); }},
    {"sin", [](const Given& g) { return std::sin(Turn(g.Number(0))); }},
    {"cos", [](const Given& g) { return std::cos(Turn(g.Number(0))); }},
    {"chance", Chance},
    {"pick", Pick},
    {"named", Named},
    {"hem", Hem},
};

} // namespace

// The values are already evaluated when this runs, so mistakes in them are thrown before an
// unknown name is noticed.
Value CallFunction(const std::string& name, const std::vector<Value>& values, SvgDefinitions& definitions) {
    auto found = functions.find(name);
    if (found == functions.end()) throw std::runtime_error("there is no function '" + name + "'");
    return found->second({values, definitions});
}
