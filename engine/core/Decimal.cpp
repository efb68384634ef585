#include "engine/core/Decimal.h"
#include "engine/core/Binary.h"

#include <charconv>
#include <cstdlib>

namespace engine {

bool Decimal::Parse(std::string_view text, Decimal& out) {
    Decimal result;
    bool negative = text.starts_with('-'), dot = false, digits = false;
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    for (char c : text) {
        if (c == '.' && !dot) {
            dot = true;
            continue;
        }
        if (c < '0' || c > '9' || result._places == MostPlaces) return false;
        result._units = result._units * 10 + (c - '0');
        if (result._units > Limit) return false;
        result._places += dot;
        digits = true;
    }
    if (!digits) return false;
    if (negative) result._units = -result._units;
    out = result;
    return true;
}

Decimal Decimal::FromDouble(double value) {
    char text[400];
    auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::fixed).ptr;
    Decimal result;
    Parse({text, end}, result);
    return result;
}

std::string Decimal::Text() const {
    unsigned __int128 rest = _units < 0 ? -_units : _units;
    std::string backwards;
    for (int n = 0; rest || n <= _places; ++n, rest /= 10) {
        if (n == _places && n) backwards += '.';
        backwards += char('0' + int(rest % 10));
    }
    if (_units < 0) backwards += '-';
    return {backwards.rbegin(), backwards.rend()};
}

double Decimal::ToDouble() const { return std::strtod(Text().c_str(), nullptr); }

Decimal Decimal::Hundredth() const {
    auto result = *this;
    for (int i = 0; i < 2; ++i) {
        if (result._places < MostPlaces) ++result._places;
        else result._units /= 10;
    }
    return result;
}

// Gives both numbers the same number of places. If a number gets too long, its last places are cut off.
void Decimal::Align(Decimal& a, Decimal& b) {
    if (a._places > b._places) return Align(b, a);
    for (__int128 more; a._places < b._places; ++a._places, a._units = more)
        if (__builtin_mul_overflow(a._units, __int128(10), &more)) break;
    for (; b._places > a._places; --b._places) b._units /= 10;
}

Decimal operator+(Decimal a, Decimal b) {
    Decimal::Align(a, b);
    a._units += b._units;
    return a;
}
Decimal operator-(Decimal a, Decimal b) {
    b._units = -b._units;
    return a + b;
}
Decimal operator*(Decimal a, Decimal b) {
    a._units *= b._units;
    a._places += b._places;
    for (; a._places > Decimal::MostPlaces; --a._places) a._units /= 10;
    return a;
}
bool operator==(Decimal a, Decimal b) { return (a <=> b) == 0; }
std::strong_ordering operator<=>(Decimal a, Decimal b) {
    Decimal::Align(a, b);
    return a._units <=> b._units;
}

Decimal::Words Decimal::ToWords() const {
    unsigned __int128 size = _units < 0 ? -_units : _units;
    return {uint32_t(_places) << 16 | (_units < 0 ? 1u << 31 : 0), uint32_t(size >> 64), uint32_t(size),
            uint32_t(size >> 32)};
}

Decimal Decimal::FromWords(Words words) {
    Decimal result;
    result._places = words.Flags >> 16 & 0xff;
    if (result._places > MostPlaces) throw FormatError("a decimal number has too many places");
    result._units = __int128(words.High) << 64 | __int128(words.Middle) << 32 | words.Low;
    if (words.Flags >> 31) result._units = -result._units;
    return result;
}

} // namespace engine
