#pragma once
#include "Domains/Data/Items/ItemEnums.h"

// Factors that make cases easier in the first episodes.
struct CaseDifficulty {
    float ChargeFactor = 1; // a factor for the time that a charge takes
    float OutputFactor = 1; // a factor for the number of items in a round
    float SkipPriceFactor = 1;
};

// How the lessons change the cases.
class ICaseSettings {
public:
    virtual ~ICaseSettings() = default;
    Event<> OnVerifyCaseLockedProgression; // fires when a case may give everything from now on
    virtual CaseDifficulty CaseDifficultyConfig() const = 0;
    // The only collection that a case gives at first. Empty if the case gives everything.
    virtual std::optional<ItemCollectionType> GetMainCollectionOfCase(int32_t caseId) const = 0;
};
