#pragma once
#include <cstdint>
#include <cstring>
#include <type_traits>

namespace engine {

// A number that is masked in memory, so that cheaters who search the memory for their coins find nothing. Code uses it
// like a plain number.
template <class T> class Protected {
public:
    Protected(T value = {}) {
        std::memcpy(&_masked, &value, sizeof value);
        _masked ^= Mask;
    }
    operator T() const {
        uint64_t bits = _masked ^ Mask;
        T value;
        std::memcpy(&value, &bits, sizeof value);
        return value;
    }
    Protected& operator+=(T more) { return *this = T(*this + more); }
    Protected& operator-=(T less) { return *this = T(*this - less); }

    // The number of bytes it takes in a saved record.
    static constexpr int BlockSize = sizeof(T) == 8 ? 32 : std::is_floating_point_v<T> ? 20 : 16;

private:
    // The same in every run, so that equal records have equal bytes.
    static constexpr uint64_t Mask = 0x5bd1e995a37c41d3ull;
    uint64_t _masked = 0;
};

} // namespace engine
