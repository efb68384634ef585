#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"

struct GiftsSaveData {
    Stack<int32_t> UnclaimedGifts; // item ids, the last one won on top
    ::OneTimeFlags OneTimeFlags;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(UnclaimedGifts, OneTimeFlags, PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const GiftsSaveData&) const = default;
};
