#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// An exact decimal number for prices, with up to 96 bits of digits and 0 to 28 decimal places. 4.99 and 4.990 are
// equal, but each keeps its number of places.
class Decimal {
public:
    constexpr Decimal() = default;
    constexpr Decimal(int64_t whole) : _units(whole) {}
    static bool Parse(std::string_view text, Decimal& out);
    static Decimal FromDouble(double value); // 4.99 becomes exactly 4.99
    std::string Text() const;
    double ToDouble() const;
    Decimal Hundredth() const; // a hundredth of the number, exactly. It turns percentages into factors

    friend Decimal operator+(Decimal a, Decimal b);
    friend Decimal operator-(Decimal a, Decimal b);
    friend Decimal operator*(Decimal a, Decimal b);
    friend bool operator==(Decimal a, Decimal b);
    friend std::strong_ordering operator<=>(Decimal a, Decimal b);

    struct Words {
        uint32_t Flags = 0, High = 0, Low = 0, Middle = 0;
    };
    Words ToWords() const;
    static Decimal FromWords(Words words);

private:
    static void Align(Decimal& a, Decimal& b);
    static constexpr __int128 Limit = (__int128(1) << 96) - 1;
    static constexpr int MostPlaces = 28;
    __int128 _units = 0;
    int _places = 0;
};

} // namespace engine
