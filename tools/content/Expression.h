#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What stands between braces in a drawing is a number or a text.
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

// Gradients, blurs, shadows and cuts that a picture asked for; equal ones are kept once.
class Supplies {
public:
    std::string Add(const std::string& kind, const std::string& attributes, const std::string& inside); // "url(#...)"
    const std::string& Text() const { return _text; }

private:
    std::map<std::string, std::string> _known;
    std::string _text;
};

// Replaces every {...} in a text. See README.md for what may stand in it. A mistake is thrown as a runtime_error.
Value Fill(std::string_view text, const Scope& scope, Supplies& supplies);

std::vector<std::string> Words(std::string_view text); // apart at spaces
double ToNumber(std::string_view text);                // anything else is a mistake
