#pragma once
#include "Domains/Data/Items/ItemEnums.h"

// Factors for the first episodes.
struct CaseDifficulty {
    float ChargeFactor = 1; // of the time to charge
    float OutputFactor = 1; // of the items in a round
    float SkipPriceFactor = 1;
};

// How the lessons change the cases.
class ICaseSettings {
public:
    virtual ~ICaseSettings() = default;
    Event<> OnVerifyCaseLockedProgression; // some case may be free again
    virtual CaseDifficulty CaseDifficultyConfig() const = 0;
    // The only collection that a case gives for now; nothing: it is free.
    virtual std::optional<ItemCollectionType> GetMainCollectionOfCase(int32_t caseId) const = 0;
};
