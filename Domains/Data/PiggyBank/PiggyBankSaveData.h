#pragma once
#include "engine/core/Record.h"

struct PiggyBankSaveData {
    uint32_t LastPiggyXp = 0; // the stars that the bank last showed, at most its last tier's cap
    bool DidShowAnnouncement = false;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(LastPiggyXp, DidShowAnnouncement, PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const PiggyBankSaveData&) const = default;
};
