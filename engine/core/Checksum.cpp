#include "engine/core/Checksum.h"
#include <sodium.h>

namespace engine {

std::string Checksum(std::string_view bytes) {
    unsigned char sum[crypto_generichash_BYTES_MIN];
    crypto_generichash(sum, sizeof sum, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), nullptr, 0);
    char text[sizeof sum * 2 + 1];
    return sodium_bin2hex(text, sizeof text, sum, sizeof sum);
}

} // namespace engine
