#include "engine/core/Json.h"
#include "engine/core/Binary.h"
#include "engine/core/ByteMark.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

namespace engine {

class JsonReader {
public:
    explicit JsonReader(JsonDocument& document)
        : _document(document), _at(document._text.data()), _end(_at + document._text.size()) {}

    void Read() {
        Value(0);
        Blanks();
        if (_at != _end) Fail("more text after the value");
    }

private:
    using Node = JsonDocument::Node;
    static constexpr int Deepest = 200;

    [[noreturn]] void Fail(std::string_view what) const {
        std::string_view before(_document._text.data(), size_t(_at - _document._text.data()));
        auto line = std::count(before.begin(), before.end(), '\n') + 1;
        auto column = before.size() - (before.rfind('\n') + 1) + 1;
        throw FormatError("JSON, line " + std::to_string(line) + ", column " + std::to_string(column) + ": " +
                          std::string(what));
    }
    bool Sees(char c) const { return _at < _end && *_at == c; }
    void Blanks() {
        while (_at < _end && (*_at == ' ' || *_at == '\n' || *_at == '\r' || *_at == '\t')) ++_at;
    }

    void Value(int depth) {
        Blanks();
        if (_at == _end) Fail("the document ends too early");
        if (depth > Deepest) Fail("nested too deeply");
        auto place = _document._nodes.size();
        _document._nodes.emplace_back();
        Node node;
        if (*_at == '{' || *_at == '[') Collection(node, depth);
        else if (*_at == '"') String(node);
        else if (*_at == 't' || *_at == 'f' || *_at == 'n') Word(node);
        else Number(node);
        node.Next = uint32_t(_document._nodes.size());
        _document._nodes[place] = node;
    }

    void Collection(Node& node, int depth) {
        bool object = *_at++ == '{';
        char close = object ? '}' : ']';
        node.Kind = object ? JsonKind::Object : JsonKind::List;
        Blanks();
        while (_at < _end && *_at != close) {
            if (object) Name();
            Value(depth + 1);
            Blanks();
            if (Sees(close)) break;
            if (!Sees(',')) Fail("',' is missing");
            ++_at;
            Blanks();
            if (Sees(close)) Fail("a value is missing after ','");
        }
        if (_at == _end) Fail("a list or object is not closed");
        ++_at;
    }

    void Name() {
        if (*_at != '"') Fail("a member name is missing");
        Node name;
        String(name);
        name.Next = uint32_t(_document._nodes.size() + 1);
        _document._nodes.push_back(name);
        Blanks();
        if (!Sees(':')) Fail("':' is missing");
        ++_at;
    }

    void Word(Node& node) {
        std::string_view rest(_at, size_t(_end - _at)), word = *_at == 't' ? "true" : *_at == 'f' ? "false" : "null";
        if (!rest.starts_with(word)) Fail("a value is missing here");
        node.Kind = *_at == 'n' ? JsonKind::Null : JsonKind::Bool;
        node.Whole = *_at == 't';
        _at += word.size();
    }

    void Number(Node& node) {
        const char* digit = _at + (*_at == '-');
        if (digit == _end || *digit < '0' || *digit > '9') Fail("a value is missing here");
        node.Kind = JsonKind::Whole;
        auto read = std::from_chars(_at, _end, node.Whole);
        if (read.ec != std::errc{} || (read.ptr < _end && (*read.ptr == '.' || (*read.ptr | 32) == 'e'))) {
            node.Kind = JsonKind::Real;
            read = std::from_chars(_at, _end, node.Real);
            if (read.ec != std::errc{}) Fail("this number is too large or too small");
        }
        _at += read.ptr - _at;
    }

    void String(Node& node) { // unescapes in place, because the text never gets longer
        char* out = ++_at;
        node.Kind = JsonKind::Text;
        node.Text = out;
        while (_at < _end && *_at != '"' && *_at != '\\') ++_at;
        out = _at;
        while (_at < _end && *_at != '"') {
            if (*_at != '\\') *out++ = *_at++;
            else out = Escaped(out);
        }
        if (_at >= _end) Fail("a text is not closed");
        node.Size = uint32_t(out - node.Text);
        ++_at;
    }

    char* Escaped(char* out) {
        if (++_at == _end) Fail("a text is not closed");
        char c = *_at++;
        static constexpr std::string_view letters = "ntrbf", meant = "\n\t\r\b\f";
        if (c != 'u') {
            auto which = letters.find(c);
            *out++ = which == letters.npos ? c : meant[which];
            return out;
        }
        uint32_t point = Hex4();
        if (point >= 0xd800 && point < 0xdc00 && _end - _at > 6 && _at[0] == '\\' && _at[1] == 'u') {
            _at += 2;
            point = 0x10000 + ((point - 0xd800) << 10) + ((Hex4() - 0xdc00) & 0x3ff);
        }
        std::string bytes;
        AppendUtf8(bytes, point);
        return std::copy(bytes.begin(), bytes.end(), out);
    }

    uint32_t Hex4() {
        uint32_t value = 0;
        if (_end - _at < 4 || std::from_chars(_at, _at + 4, value, 16).ptr != _at + 4)
            Fail("a \\u needs four hexadecimal digits");
        _at += 4;
        return value;
    }

    JsonDocument& _document;
    char* _at;
    char* _end;
};

JsonDocument::JsonDocument(std::string_view text) : _text(WithoutByteMark(text)) {
    _nodes.reserve(text.size() / 8);
    JsonReader(*this).Read();
}

JsonKind Json::Kind() const { return _document->_nodes[_at].Kind; }
bool Json::Yes() const { return Whole(); }
int64_t Json::Whole() const { return _document->_nodes[_at].Whole; }
double Json::Real() const { return Kind() == JsonKind::Whole ? double(Whole()) : _document->_nodes[_at].Real; }
std::string_view Json::Text() const { return {_document->_nodes[_at].Text, _document->_nodes[_at].Size}; }
void Json::Report(std::string fault) const { _document->_faults.push_back(std::move(fault)); }
bool Json::IsSave() const { return _document->IsSave; }

std::optional<Json> Json::Member(std::string_view name) const {
    for (auto [key, value] : *this)
        if (SameName(key, name)) return value;
    return {};
}

std::string Json::Preview() const {
    switch (Kind()) {
    case JsonKind::Null: return "null";
    case JsonKind::Bool: return Yes() ? "true" : "false";
    case JsonKind::Whole: return std::to_string(Whole());
    case JsonKind::Real: return std::to_string(Real());
    case JsonKind::Text: return "\"" + std::string(Text().substr(0, 40)) + "\"";
    case JsonKind::List: return "a list";
    case JsonKind::Object: return "an object";
    }
    return {};
}

Json::Iterator Json::begin() const {
    bool many = Kind() >= JsonKind::List;
    return {*_document, many ? _at + 1 : _document->_nodes[_at].Next, Kind() == JsonKind::Object};
}
Json::Iterator Json::end() const { return {*_document, _document->_nodes[_at].Next, false}; }

JsonItem Json::Iterator::operator*() const {
    return {_named ? Json(*_document, _at).Text() : std::string_view(), Json(*_document, _at + _named)};
}
Json::Iterator& Json::Iterator::operator++() {
    _at = _document->_nodes[_at + _named].Next;
    return *this;
}

void JsonWriter::Comma() {
    if (!First) Text += ',';
    First = false;
}
void JsonWriter::Open(char bracket) {
    Text += bracket;
    First = true;
}
void JsonWriter::Close(char bracket) {
    Text += bracket;
    First = false;
}
void JsonWriter::Key(std::string_view name) {
    Comma();
    String(name);
    Text += ':';
}
void JsonWriter::String(std::string_view value) {
    Text += '"';
    for (char c : value) {
        if (c == '"' || c == '\\') (Text += '\\') += c;
        else if (c == '\n') Text += "\\n";
        else if (static_cast<unsigned char>(c) >= 32) Text += c;
        else {
            char escape[8];
            std::snprintf(escape, sizeof escape, "\\u%04x", c);
            Text += escape;
        }
    }
    Text += '"';
}

template <class N> static void AppendNumber(std::string& text, N value) {
    char digits[40];
    text.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
}
void JsonWriter::Whole(int64_t value) { AppendNumber(Text, value); }
void JsonWriter::Real(double value) { AppendNumber(Text, value); }
void JsonWriter::Real(float value) { AppendNumber(Text, value); }

bool SameName(std::string_view a, std::string_view b) {
    auto small = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return small(x) == small(y); });
}

} // namespace engine
