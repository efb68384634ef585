#pragma once

// What running lessons switch off or put off elsewhere. They live as long as the process.
struct TutorialFlags {
    static inline bool ClaimGrayed = false;               // the claim buttons of the tasks
    static inline bool BlockSaleAndUnmerge = false;       // the buttons to sell and to split an item
    static inline bool StopWardrobe = false;              // nothing can be dropped into the wardrobe
    static inline std::function<void()> PendingOOIAction; // offers for an empty case that wait for a lesson to end
};
