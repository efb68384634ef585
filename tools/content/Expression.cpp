/*
 * Turns texts with {...} in them into numbers or texts. Fill cuts out what stands between braces
 * and hands it to a Reader, which evaluates while it reads: one method for each level of binding,
 * from Choice, the weakest, down to Single. Names are looked up along a chain of scopes. Functions
 * run through CallFunction, which may add gradients or filters to the SvgDefinitions passed along.
 * Mistakes leave Fill as a runtime_error.
 */
#include "tools/content/Expression.h"
#include "tools/content/Functions.h"
#include <charconv>
#include <cmath>
#include <cstdio>
#include <stdexcept>

// Keeps at most three decimals: 2.5 goes from "2.500" to "2.5", and 100 from "100.000" over "100."
// to "100". The point stops the erasing before it reaches the zeros of 100. -0.0001 ends as "-0",
// hence the last line.
static std::string Short(double number) {
    char text[32];
    std::snprintf(text, sizeof text, "%.3f", number);
    std::string all = text;
    all.erase(all.find_last_not_of('0') + 1);
    if (all.ends_with('.')) all.pop_back();
    return all == "-0" ? "0" : all;
}

// Number keeps its full precision; only Text is rounded.
Value::Value(double number) : IsNumber(true), Number(number), Text(Short(number)) {}

const Value* Scope::Find(std::string_view name) const {
    // The innermost scope is searched first, so a name there hides the same name further out.
    for (const Scope* at = this; at; at = at->Outer)
        if (auto found = at->Names.find(name); found != at->Names.end()) return &found->second;
    return nullptr;
}

std::string SvgDefinitions::Add(const std::string& kind, const std::string& attributes, const std::string& inside) {
    std::string body = " " + attributes + ">" + inside + "</" + kind + ">";
    // Kind, attributes and content together are the key. The id counts the entries before this
    // one, so the first is supply0; ids stay unique because entries are never removed.
    auto [at, isNew] = _known.try_emplace(kind + body, "supply" + std::to_string(_known.size()));
    if (isNew) _text += "<" + kind + " id=\"" + at->second + "\"" + body;
    return "url(#" + at->second + ")";
}

namespace {

// Holds a view and two references, so text, scope and definitions must outlive it. _at is the next
// character to read and never moves back.
class Reader {
public:
    Reader(std::string_view text, const Scope& scope, SvgDefinitions& definitions)
        : _text(text), _scope(scope), _definitions(definitions) {}

    Value All() {
        Value value = Choice();
        // Without this check, {1 2} would give 1. Next skips the spaces first, so that those at
        // the end are no mistake.
        if (Next(); _at < _text.size()) throw Wrong("'" + std::string(_text.substr(_at)) + "' is left over");
        return value;
    }

private:
    std::runtime_error Wrong(const std::string& what) const {
        return std::runtime_error(what + " in {" + std::string(_text) + "}");
    }
    // Skips spaces and looks at the next character without taking it; 0 means the end.
    char Next() {
        while (_at < _text.size() && _text[_at] == ' ') _at++;
        return _at < _text.size() ? _text[_at] : 0;
    }
    bool Take(std::string_view sign) {
        Next();
        if (!_text.substr(_at).starts_with(sign)) return false;
        _at += sign.size();
        return true;
    }
    void Expect(std::string_view sign) {
        if (!Take(sign)) throw Wrong("'" + std::string(sign) + "' is missing");
    }
    double Number(const Value& value) const {
        if (!value.IsNumber) throw Wrong("'" + value.Text + "' is not a number");
        return value.Number;
    }

    Value Choice() {
        Value test = Comparison();
        if (!Take("?")) return test;
        // Both answers are evaluated, as reading and evaluating are one step: a mistake in the
        // answer not chosen still throws, and its gradients are still written.
        Value yes = Choice();
        Expect(":");
        Value no = Choice();
        return test.Yes() ? yes : no;
    }
    Value Comparison() {
        Value left = Sum();
        // Compares texts, so numbers are equal if they agree to three decimals: 0.1 + 0.2 == 0.3
        // holds, and so does '1' == 1. The signs < and > need numbers.
        if (Take("==")) return double(left.Text == Sum().Text);
        if (Take("!=")) return double(left.Text != Sum().Text);
        if (Take("<")) return double(Number(left) < Number(Sum()));
        if (Take(">")) return double(Number(left) > Number(Sum()));
        return left;
    }
    Value Sum() {
        Value left = Product();
        while (true) {
            if (Take("+")) {
                Value right = Product();
                // Works from left to right: 1 + 2 + 'px' is "3px", but 'a' + 1 + 2 is "a12".
                bool numbers = left.IsNumber && right.IsNumber;
                left = numbers ? Value(left.Number + right.Number) : Value(left.Text + right.Text);
            } else if (Take("-")) left = Number(left) - Number(Product());
            else return left;
        }
    }
    Value Product() {
        Value left = Single();
        while (true) {
            if (Take("*")) left = Number(left) * Number(Single());
            else if (Take("/")) left = Number(left) / Number(Single());
            else if (Take("%")) left = std::fmod(Number(left), Number(Single()));
            else return left;
        }
    }
    Value Single() {
        char next = Next();
        // Calls itself and not Product, so a sign binds only to what follows directly: !a == b
        // means (!a) == b.
        if (Take("-")) return -Number(Single());
        if (Take("!")) return double(!Single().Yes());
        if (Take("(")) {
            Value inside = Choice();
            Expect(")");
            return inside;
        }
        if (next == '\'') return Quoted();
        if (next == '#') return std::string(Word("#"));
        if (next == '.' || std::isdigit(next)) return Digits();
        return Named();
    }
    Value Quoted() {
        size_t end = _text.find('\'', _at + 1);
        if (end == std::string::npos) throw Wrong("a ' is missing");
        std::string text(_text.substr(_at + 1, end - _at - 1));
        _at = end + 1;
        return text;
    }
    std::string_view Word(std::string_view also) {
        size_t start = _at;
        while (_at < _text.size() && (std::isalnum(_text[_at]) || also.contains(_text[_at]))) _at++;
        return _text.substr(start, _at - start);
    }
    Value Digits() {
        double number = 0;
        auto [end, error] = std::from_chars(_text.data() + _at, _text.data() + _text.size(), number);
        // If nothing could be read, as for a lone point, _at stays where it was and the caller
        // finds the rest left over.
        _at = size_t(end - _text.data());
        return number;
    }
    Value Named() {
        std::string name(Word("_"));
        if (name.empty()) throw Wrong("something is missing");
        // The bracket decides before the scope is asked, so a variable may have the name of a
        // function.
        if (Take("(")) return Call(name);
        if (const Value* value = _scope.Find(name)) return *value;
        throw Wrong("nothing is called '" + name + "'");
    }
    Value Call(const std::string& name) {
        std::vector<Value> values;
        while (!Take(")")) {
            // A comma promises another value: after "f(1," a closing bracket makes Choice throw.
            if (!values.empty()) Expect(",");
            values.push_back(Choice());
        }
        return CallFunction(name, values, _definitions);
    }

    std::string_view _text;
    size_t _at = 0;
    const Scope& _scope;
    SvgDefinitions& _definitions;
};

Value NumberOrText(std::string_view text) {
    double number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be a number: "12px" and "" stay texts, while "1.50" becomes 1.5.
    bool whole = !text.empty() && error == std::errc() && end == text.data() + text.size();
    return whole ? Value(number) : Value(std::string(text));
}

} // namespace

Value Fill(std::string_view text, const Scope& scope, SvgDefinitions& definitions) {
    size_t open = text.find('{');
    if (open == std::string::npos) return NumberOrText(text);
    std::string all;
    for (size_t at = 0;; open = text.find('{', at)) {
        all += text.substr(at, open == std::string::npos ? open : open - at);
        if (open == std::string::npos) return all;
        // Takes the first } even if it stands between quotes, so an expression can't contain one.
        size_t close = text.find('}', open);
        if (close == std::string::npos) throw std::runtime_error("a } is missing in " + std::string(text));
        Value value = Reader(text.substr(open + 1, close - open - 1), scope, definitions).All();
        // A lone {...} keeps its type: "{1+1}" is the number 2. With anything around it the result
        // is a text, so "{1}{2}" is the text "12".
        if (open == 0 && close + 1 == text.size()) return value;
        all += value.Text;
        at = close + 1;
    }
}

double ToNumber(std::string_view text) {
    Value value = NumberOrText(text);
    if (!value.IsNumber) throw std::runtime_error("'" + value.Text + "' is not a number");
    return value.Number;
}

std::vector<std::string> Words(std::string_view text) {
    std::vector<std::string> words;
    for (size_t at = 0; (at = text.find_first_not_of(" \n\t", at)) != std::string::npos;) {
        // The last word has no separator behind it; min turns npos into the end of the text.
        size_t end = std::min(text.find_first_of(" \n\t", at), text.size());
        words.emplace_back(text.substr(at, end - at));
        at = end;
    }
    return words;
}
