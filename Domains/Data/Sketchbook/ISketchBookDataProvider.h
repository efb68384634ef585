#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Items/ItemValues.h"
#include "Domains/Data/Sketchbook/Configs/SketchBookConfiguration.h"
#include "Domains/Data/Sketchbook/SketchBookSaveData.h"

ENUM(SketchPurchase, Refused, Bought, OpenedNextSet)

// How far the player is in the sketchbooks, and what has happened once in them. Nothing and nullptr mean that there is
// no such thing.
class ISketchBookDataProvider : public IOneTimeBool {
public:
    virtual int32_t CurrentSketchBookID() const = 0;
    virtual const SketchBookState* CurrentSketchBookStatusData() const = 0; // of the current book
    virtual bool IsPurchased(int32_t sketchId) const = 0;
    virtual bool DidFinishOutfit(int32_t outfitId) const = 0; // and collected its rewards
    virtual bool IsSketchbookFinished(int32_t bookId) const = 0;
    virtual bool IsOutOfContent() const = 0; // all that there is was drawn
    virtual int32_t TotalSketchesToCompleteContent() const = 0;
    virtual int32_t TotalOutfitsToCompleteContent() const = 0;

    // ---- what there is
    virtual const SketchBookGroups& Books() const = 0;
    virtual const SketchBookGroupSettings* GetBook(int32_t bookId) const = 0;
    virtual const SketchBookPageGroupSettings* GetPage(int32_t bookId, int32_t pageId) const = 0;
    virtual const SketchBookSettings* GetBookSettingsForSketch(int32_t sketchId) const = 0;
    virtual int32_t GetTotalSketchesForBook(int32_t bookId) const = 0;

    // ---- how far it is
    virtual const SketchBookState* GetSketchbookStatus(int32_t bookId) const = 0;
    virtual const SketchState* GetPurchasedSketchDetails(int32_t sketchId) const = 0;
    virtual SketchBookOutfitDesignItemStatus GetSketchOutfitDesignStatusForSketch(int32_t sketchId) const = 0;
    virtual std::vector<const SketchBookSettings*> GetSketchesOfCurrentSet() const = 0;
    virtual int32_t GetNumOfAvailableSketches() const = 0; // that can be bought now, in the book that opens
    virtual int32_t GetPurchasedSketchesCountByBookId(int32_t bookId) const = 0;
    virtual int32_t FinishedOutfitsCountForCurrentBook() const = 0; // whose rewards were collected
    virtual bool IsFullyCompleted(const SketchBookPageStatusDetails& page) const = 0;
    virtual bool ReadyToFinish(int32_t bookId) const = 0; // all its pages were collected
    virtual bool DidFinishFirstSketchbookTutorial() const = 0;

    // ---- what the player does. False: it was not possible, and nothing has changed.
    virtual SketchPurchase PurchaseSketch(int32_t sketchId) = 0;      // for stars
    virtual bool PurchaseRedesign(int32_t sketchId) = 0;              // for coins
    virtual void HandleDesignSketch(int32_t sketchId) = 0;            // it is the next one to be designed
    virtual void PreviewDesign(int32_t sketchId, int32_t option) = 0; // from 1
    virtual bool ConfirmDesign(int32_t sketchId) = 0;                 // as it was last previewed
    virtual void FinishIntro(int32_t bookId) = 0;

    // ---- rewards: what is shown is what is paid
    virtual std::vector<ItemRewardData> GetPageRewards(int32_t bookId, int32_t pageId) = 0;
    virtual std::vector<ItemRewardData> GetBookRewards(int32_t bookId) = 0;
    // For a video; each time another.
    virtual std::optional<ItemConfigAmount> GetRvPageReward(int32_t bookId, int32_t pageId) const = 0;
    virtual std::optional<ItemConfigAmount> GetRvBookReward(int32_t bookId) const = 0;
    // Nothing is paid here: see SketchBookRewards. False: it isn't complete, or was collected before.
    virtual bool CollectPage(int32_t bookId, int32_t pageId) = 0;
    virtual bool HandleFinishedSketchbook(int32_t bookId) = 0; // it opens the next one

    // ---- from book to book
    virtual bool SetCurrentSketchbook(int32_t bookId) = 0;
    virtual bool IsNewBookWaiting() const = 0;         // it came after all others were finished
    virtual bool IdSketchBookReadyForNewEpisode() = 0; // goes on from a finished book to one that is not
    virtual void FinishAllOutfits() = 0;               // of the current book, for testing: nothing is paid
    virtual void ResetSketchBook(int32_t bookId) = 0;  // and all later ones
};

// For who loads the books.
class ISketchBookDataConfigurator {
public:
    virtual ~ISketchBookDataConfigurator() = default;
    virtual void SetupSketchBookData(SketchBookConfiguration configuration) = 0;
};
