#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class JsonKind : uint8_t { Null, Bool, Whole, Real, Text, List, Object };

class JsonDocument;
struct JsonItem;

// One value of a parsed document. It is valid as long as the document exists.
class Json {
public:
    Json(const JsonDocument& document, uint32_t at) : _document(&document), _at(at) {}
    JsonKind Kind() const;
    bool Yes() const;
    int64_t Whole() const;
    double Real() const; // whole numbers, too
    std::string_view Text() const;
    std::optional<Json> Member(std::string_view name) const; // finds the name in any letter case

    // for (auto [name, value] : json) visits the members of an object or the elements of a list, which have no names.
    // Other values have none.
    class Iterator;
    Iterator begin() const;
    Iterator end() const;

    std::string Preview() const; // the beginning of the text, for messages
    void Report(std::string fault) const;
    bool IsSave() const;

private:
    const JsonDocument* _document;
    uint32_t _at;
};

struct JsonItem {
    std::string_view Name;
    Json Value;
};

class JsonDocument {
public:
    explicit JsonDocument(std::string_view text); // throws a FormatError with line and column
    JsonDocument(const JsonDocument&) = delete;
    Json Root() const { return {*this, 0}; }
    // Values that didn't fit into the record that was read from the document.
    std::vector<std::string>& Faults() const { return _faults; }
    bool IsSave = false; // true: read as strictly as saved bytes, see FromSavedJson

private:
    friend class Json;
    friend class JsonReader;
    struct Node {
        JsonKind Kind = JsonKind::Null;
        uint32_t Size = 0; // the length of a text in bytes
        uint32_t Next = 0; // the first node after this value and everything in it
        union {
            const char* Text;
            int64_t Whole = 0;
            double Real;
        };
    };
    std::string _text; // texts are unescaped in place
    std::vector<Node> _nodes;
    mutable std::vector<std::string> _faults;
};

class Json::Iterator {
public:
    Iterator(const JsonDocument& document, uint32_t at, bool named) : _document(&document), _at(at), _named(named) {}
    JsonItem operator*() const;
    Iterator& operator++();
    bool operator==(const Iterator& other) const { return _at == other._at; }

private:
    const JsonDocument* _document;
    uint32_t _at;
    bool _named;
};

// Writes compact JSON from front to back. The caller opens and closes the brackets in the right order.
struct JsonWriter {
    std::string Text;
    bool EnumNames = false; // write members of enumerations by name instead of number
    bool First = true;      // the next element needs no comma

    void Comma();
    void Open(char bracket);
    void Close(char bracket);
    void Key(std::string_view name);
    void String(std::string_view value);
    void Whole(int64_t value);
    void Real(double value);
    void Real(float value);
};

bool SameName(std::string_view a, std::string_view b); // compares in any letter case

} // namespace engine
