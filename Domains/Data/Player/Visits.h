#pragma once
#include "engine/core/Record.h"

// When the player was here, in whatever scene. Moments are UTC milliseconds.
struct VisitsSaveData {
    static constexpr const char* SavedAs = "visits";
    int64_t Last = 0;
    int64_t CameBack = 0; // having missed a day
    FIELDS(Last, CameBack)

    // A day is missed after two without a visit. Dates would not do: an evening has another one elsewhere in the world.
    void Add(int64_t now) {
        static constexpr int64_t TwoDays = 2 * 86'400'000;
        if (CameBack > now) CameBack = 0; // the clock had been ahead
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
