#include "engine/core/JsonText.h"

namespace engine {

static void Write(JsonWriter& out, Json value) {
    bool isObject = value.Kind() == JsonKind::Object;
    switch (value.Kind()) {
    case JsonKind::Null: out.Text += "null"; return;
    case JsonKind::Bool: out.Text += value.Yes() ? "true" : "false"; return;
    case JsonKind::Whole: return out.Whole(value.Whole());
    case JsonKind::Real: return out.Real(value.Real());
    case JsonKind::Text: return out.String(value.Text());
    case JsonKind::List:
    case JsonKind::Object: break;
    }
    out.Open(isObject ? '{' : '[');
    for (auto [name, member] : value) {
        if (isObject) out.Key(name);
        else out.Comma();
        Write(out, member);
    }
    out.Close(isObject ? '}' : ']');
}

std::string ToText(Json value) {
    if (value.Kind() == JsonKind::Text) return std::string(value.Text());
    JsonWriter out;
    Write(out, value);
    return std::move(out.Text);
}

} // namespace engine
