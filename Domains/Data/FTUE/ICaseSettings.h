#pragma once

struct ReducedCaseDifficulty;
struct FtueCaseProgression;

// How the first episodes make cases easier, and what a case gives while a lesson needs it.
class ICaseSettings {
public:
    virtual ~ICaseSettings() = default;
    Event<> OnVerifyCaseLockedProgression;                                 // some case may be released
    virtual const ReducedCaseDifficulty* CaseDifficultyConfig() const = 0; // null: as configured
    virtual const FtueCaseProgression* GetValidCaseProgressionSetting(int32_t caseId) const = 0; // null: released
};
