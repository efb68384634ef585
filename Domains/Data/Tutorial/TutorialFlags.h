#pragma once
#include "Domains/Data/Core/SharedLock.h"

// What running lessons switch off or put off elsewhere: a lesson holds a lock on each, so all ends with it.
struct TutorialFlags {
    static inline SharedLocks ClaimGrayed;         // the claim buttons of the tasks
    static inline SharedLocks BlockSaleAndUnmerge; // the buttons to sell and to split an item
    static inline SharedLocks StopWardrobe;        // nothing can be dropped into the wardrobe
    static inline SharedLocks OtherCalls;          // the hand or the light shows what to do: nothing else calls
};
