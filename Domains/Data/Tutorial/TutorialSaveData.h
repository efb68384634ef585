#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"

struct TutorialSaveData {
    ::OneTimeFlags OneTimeFlags; // one flag for each lesson, set when it is finished
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(OneTimeFlags, PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const TutorialSaveData&) const = default;
};
