#pragma once
#include "Domains/Data/Core/SharedLock.h"

// Parts of other features that a lesson switches off or delays. The lesson holds a lock on each, so they are released
// when it ends.
struct TutorialFlags {
    static inline SharedLocks ClaimGrayed;         // the claim buttons of the tasks
    static inline SharedLocks BlockSaleAndUnmerge; // the buttons to sell and to split an item
    static inline SharedLocks StopWardrobe;        // nothing can be dropped into the wardrobe
    static inline SharedLocks OtherCalls; // a lesson's hand or light shows what to do, so other hints must wait
};
