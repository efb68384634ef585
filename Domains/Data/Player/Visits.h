#pragma once
#include "engine/core/Record.h"

// When the player was last here, in UTC milliseconds.
struct VisitsSaveData {
    static constexpr const char* SavedAs = "visits";
    int64_t Last = 0;
    int64_t CameBack = 0; // the last time after missing a day
    FIELDS(Last, CameBack)

    // Players have missed a day if 48 hours pass without a visit. Dates can't decide this: they differ between time
    // zones.
    void Add(int64_t now) {
        static constexpr int64_t TwoDays = 2 * 86'400'000;
        if (CameBack > now) CameBack = 0; // the clock was ahead then
        if (Last > 0 && now - Last >= TwoDays) CameBack = now;
        Last = std::max(Last, now);
    }
    bool MissedADaySince(int64_t moment) const { return CameBack > moment; }
};

class IVisits {
public:
    virtual ~IVisits() = default;
    virtual bool MissedADaySince(int64_t moment) = 0;
};
