#pragma once
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/SavedPart.h"
#include "Domains/Data/Player/Visits.h"

// Records a visit in each frame, because the game may stay open for days.
class Visits : public Service, public IVisits, public SavedPart<VisitsSaveData> {
public:
    void Tick(float) override { NoteVisit(); }
    bool MissedADaySince(int64_t moment) override {
        NoteVisit(); // after an absence, this may be called before the first Tick
        return _saved.MissedADaySince(moment);
    }

private:
    void NoteVisit() {
        int64_t now = TimeUtils::GetCurrentUtcTimestampMillis();
        _saved.Add(now);
        _playerBehavior->History().UpdateLoginTime(now);
    }
    Inject<IPlayerBehavior> _playerBehavior;
};
