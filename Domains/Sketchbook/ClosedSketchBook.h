#pragma once
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"

// Answers until there is a sketchbook: nothing was bought, and all is still to come.
class ClosedSketchBook : public Service, public ISketchBookDataProvider {
public:
    int32_t CurrentSketchBookID() const override { return 1; }
    const SketchBookState* CurrentSketchBookStatusData() const override { return nullptr; }
    bool IsPurchased(int32_t) const override { return false; }
    bool DidFinishOutfit(int32_t) const override { return false; }
    bool IsSketchbookFinished(int32_t) const override { return false; }
    bool IsOutOfContent() const override { return false; }
    int32_t TotalSketchesToCompleteContent() const override { return 0; }
    int32_t TotalOutfitsToCompleteContent() const override { return 0; }
    void CompleteByKey(const std::string&) override {}
    bool IsCompletedKey(const std::string&) override { return false; }
    void ResetByKey(const std::string&) override {}
};
