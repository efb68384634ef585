#pragma once
#include <cstdint>
#include <cstring>
#include <type_traits>

namespace engine {

// A number that is masked in memory, so that a memory search for the player's coins finds nothing. Everybody else
// reads and writes it as a plain number.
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

    // What a saved record keeps free for it.
    static constexpr int BlockSize = sizeof(T) == 8 ? 32 : std::is_floating_point_v<T> ? 20 : 16;

private:
    static constexpr uint64_t Mask = 0x5bd1e995a37c41d3ull; // the same in every run: equal records give equal bytes
    uint64_t _masked = 0;
};

} // namespace engine
