#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Sketchbook/SketchBookSaveData.h"

// How far the player is in the sketchbooks, and what has happened once in them.
class ISketchBookDataProvider : public IOneTimeBool {
public:
    virtual int32_t CurrentSketchBookID() const = 0;
    virtual const SketchBookState* CurrentSketchBookStatusData() const = 0; // nullptr: none was begun
    virtual bool IsPurchased(int32_t sketchId) const = 0;
    virtual bool DidFinishOutfit(int32_t outfitId) const = 0; // in the current book
    virtual bool IsSketchbookFinished(int32_t bookId) const = 0;
    virtual bool IsOutOfContent() const = 0; // all that there is was drawn
    virtual int32_t TotalSketchesToCompleteContent() const = 0;
    virtual int32_t TotalOutfitsToCompleteContent() const = 0;
};
