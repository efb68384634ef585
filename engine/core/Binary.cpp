#include "engine/core/Binary.h"

namespace engine {

void AppendUtf8(std::string& text, uint32_t codePoint) {
    auto add = [&](uint32_t bits) { text += char(bits); };
    if (codePoint < 0x80) return add(codePoint);
    if (codePoint < 0x800) {
        add(0xc0 | codePoint >> 6);
    } else if (codePoint < 0x10000) {
        add(0xe0 | codePoint >> 12);
        add(0x80 | (codePoint >> 6 & 63));
    } else {
        add(0xf0 | codePoint >> 18);
        add(0x80 | (codePoint >> 12 & 63));
        add(0x80 | (codePoint >> 6 & 63));
    }
    add(0x80 | (codePoint & 63));
}

// Writes the complement of the number of bytes, the number of UTF-16 units, and the bytes.
void ByteWriter::Text(std::string_view text) {
    if (text.empty()) return Put<int32_t>(0);
    int32_t units = 0;
    for (unsigned char c : text)
        if ((c & 0xc0) != 0x80) units += c >= 0xf0 ? 2 : 1;
    Put<int32_t>(~int32_t(text.size()));
    Put(units);
    Raw(text.data(), text.size());
}

const char* ByteReader::Take(size_t size) {
    if (size_t(_end - _at) < size) throw FormatError("the data ends too early");
    auto start = _at;
    _at += size;
    return start;
}

int32_t ByteReader::Count() {
    auto count = Get<int32_t>();
    if (count < -1 || count > _end - _at) throw FormatError("a collection is longer than the data");
    return count;
}

static std::string FromUtf16(const char* data, size_t units) {
    std::string text;
    auto unit = [&](size_t i) {
        uint16_t value;
        std::memcpy(&value, data + i * 2, 2);
        return uint32_t(value);
    };
    for (size_t i = 0; i < units; ++i) {
        uint32_t point = unit(i);
        if (point >= 0xd800 && point < 0xdc00 && i + 1 < units && unit(i + 1) >= 0xdc00 && unit(i + 1) < 0xe000)
            point = 0x10000 + ((point - 0xd800) << 10) + (unit(++i) - 0xdc00);
        AppendUtf8(text, point);
    }
    return text;
}

bool ByteReader::Text(std::string& out) {
    out.clear();
    auto size = Get<int32_t>();
    if (size == -1) return false;
    if (size > 0) out = FromUtf16(Take(size_t(size) * 2), size_t(size)); // an older format that is no longer written
    if (size < 0) {
        Take(4);
        out.assign(Take(size_t(~size)), size_t(~size));
    }
    return true;
}

} // namespace engine
