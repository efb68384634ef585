#pragma once
#include "Domains/Data/Core/SharedLock.h"

// Parts of other features that a lesson switches off or delays. The lesson holds a lock on each, so they are released
// when it ends.
struct TutorialFlags {
    static inline SharedLocks ClaimGrayed;         // while one is held, the claim buttons of the tasks are grey
    static inline SharedLocks BlockSaleAndUnmerge; // while one is held, items can only be sold if play is stuck
    static inline SharedLocks StopWardrobe;        // while one is held, nothing can be dropped into the wardrobe
    static inline SharedLocks OtherCalls; // a lesson's hand or light shows what to do, so other hints must wait
};
