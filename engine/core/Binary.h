#pragma once
// The bytes of saved records: packed, little-endian, no header of their own.
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// Data that can't be read, for example a damaged save or incomplete JSON.
struct FormatError : std::runtime_error {
    explicit FormatError(const std::string& fault, bool isNewer = false) : runtime_error(fault), IsNewer(isNewer) {}
    bool IsNewer; // true: a newer game wrote the save, with members that this game doesn't know
};

void AppendUtf8(std::string& text, uint32_t codePoint);

struct ByteWriter {
    std::string Bytes;

    void Raw(const void* data, size_t size) { Bytes.append(static_cast<const char*>(data), size); }
    template <class T> void Put(T value) { Raw(&value, sizeof value); }
    void Zeros(size_t count) { Bytes.append(count, '\0'); }
    void Text(std::string_view text);
};

// All functions throw a FormatError if the data ends too early.
class ByteReader {
public:
    explicit ByteReader(std::string_view bytes) : _at(bytes.data()), _end(bytes.data() + bytes.size()) {}
    const char* Take(size_t size);
    template <class T> T Get() {
        T value;
        std::memcpy(&value, Take(sizeof value), sizeof value);
        return value;
    }
    int32_t Count();             // reads the size of a collection, or -1 for null
    bool Text(std::string& out); // returns false for null

private:
    const char* _at;
    const char* _end;
};

} // namespace engine
