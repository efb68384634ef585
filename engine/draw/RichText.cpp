#include "engine/draw/RichText.h"

#include <charconv>

namespace engine {

static float Number(std::string_view text) {
    float value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return std::isfinite(value) ? value : 0; // "nan" and "inf" are read, too
}

static std::string_view WithoutQuotes(std::string_view text) {
    if (text.size() < 2 || text.front() != '"' || text.back() != '"') return text;
    return text.substr(1, text.size() - 2);
}

namespace {
class Reader {
public:
    std::vector<TextSpan> Read(std::string_view text) {
        Begin(false);
        while (!text.empty()) text.remove_prefix(Step(text));
        return std::move(_spans);
    }

private:
    size_t Step(std::string_view text) {
        if (size_t length = text[0] == '\n' ? 1 : text.starts_with("\\n") ? 2 : 0) {
            Begin(true);
            return length;
        }
        if (text[0] == '<')
            if (size_t end = text.find('>'); end != text.npos && Tag(text.substr(1, end - 1))) return end + 1;
        _spans.back().Text += text[0];
        return 1;
    }
    void Begin(bool newLine) {
        TextSpan look = _open.empty() ? TextSpan{} : _open.back().second;
        look.NewLine = newLine;
        _spans.push_back(std::move(look));
    }
    bool Tag(std::string_view tag) {
        if (tag == "br") {
            Begin(true);
            return true;
        }
        if (tag.starts_with('/')) return Close(tag.substr(1));
        size_t equals = tag.find('=');
        if (equals == tag.npos) return false;
        TextSpan look = _open.empty() ? TextSpan{} : _open.back().second;
        std::string_view name = tag.substr(0, equals);
        if (!Set(look, name, WithoutQuotes(tag.substr(equals + 1)))) return false;
        _open.emplace_back(name, std::move(look));
        Begin(false);
        return true;
    }
    static bool Set(TextSpan& look, std::string_view name, std::string_view value) {
        if (name == "size" && value.ends_with('%')) look.Scale = Number(value) / 100;
        else if (name == "size") look.Size = Number(value);
        else if (name == "mspace") look.LetterWidth = Number(value);
        else if (name == "material") look.Style = value;
        else if (name == "color") return value.starts_with('#') && ParseColor(value, look.Ink.emplace());
        else return false;
        return true;
    }
    bool Close(std::string_view name) {
        if (_open.empty() || _open.back().first != name) return false;
        _open.pop_back();
        Begin(false);
        return true;
    }

    std::vector<TextSpan> _spans;
    std::vector<std::pair<std::string, TextSpan>> _open; // open tags and the look of their text
};
} // namespace

std::vector<TextSpan> ReadRichText(std::string_view text) { return Reader().Read(text); }

std::string PlainText(std::string_view rich) {
    std::string plain;
    for (const TextSpan& span : ReadRichText(rich)) plain += (span.NewLine ? "\n" : "") + span.Text;
    return plain;
}

} // namespace engine
