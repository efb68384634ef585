#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The value of an expression between braces: a number or a text.
struct Value {
    bool IsNumber = false;
    double Number = 0;
    std::string Text;

    Value() = default;
    Value(double number);
    Value(std::string text) : Text(std::move(text)) {}
    bool Yes() const { return IsNumber ? Number != 0 : !Text.empty(); }
};

struct Scope {
    const Scope* Outer = nullptr;
    std::map<std::string, Value, std::less<>> Names;
    const Value* Find(std::string_view name) const;
};

// The gradients, blurs, shadows and clip paths of a picture. Equal ones are written once.
class SvgDefinitions {
public:
    std::string Add(const std::string& kind, const std::string& attributes, const std::string& inside); // "url(#...)"
    const std::string& Text() const { return _text; }

private:
    std::map<std::string, std::string> _known;
    std::string _text;
};

// Replaces each {...} in a text by its value. README.md explains what can be written there. Mistakes throw a
// runtime_error.
Value Fill(std::string_view text, const Scope& scope, SvgDefinitions& definitions);

std::vector<std::string> Words(std::string_view text); // split at spaces
double ToNumber(std::string_view text);                // throws a runtime_error for any other text
