/*
 * Makes a random UUID of version 4: fills 128 bits at random, then overwrites the version and
 * variant bits.
 */
#include "Domains/Data/Core/Guid.h"

std::string NewGuid() {
    static Random random;
    uint32_t part[4];
    for (auto& p : part) p = uint32_t(random.Next(0x10000)) << 16 | uint32_t(random.Next(0x10000));
    part[1] = (part[1] & 0xffff0fffu) | 0x4000u;
    part[2] = (part[2] & 0x3fffffffu) | 0x80000000u;
    return Format("%08x-%04x-%04x-%04x-%04x%08x", part[0], part[1] >> 16, part[1] & 0xffff, part[2] >> 16,
                  part[2] & 0xffff, part[3]);
}
