#pragma once
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Items/ItemValues.h"
#include "Domains/Data/Sketchbook/Configs/SketchBookConfiguration.h"
#include "Domains/Data/Sketchbook/SketchBookSaveData.h"

ENUM(SketchPurchase, Refused, Bought, OpenedNextSet)

// Sketches that a developer wants to look at. They are also for sale until the scene closes.
inline std::set<int32_t> DebugExtraSketches;

// The sketchbooks, and how far the player is in them. Its one-time keys are SketchBookKeys. Functions return null if
// there is no such book, page or sketch.
class ISketchBookDataProvider : public IOneTimeBool {
public:
    virtual int32_t CurrentSketchBookID() const = 0;
    virtual const SketchBookState* CurrentSketchBookStatusData() const = 0; // the current book's progress
    virtual bool IsPurchased(int32_t sketchId) const = 0;
    virtual bool DidFinishOutfit(int32_t outfitId) const = 0; // true once its rewards are collected
    virtual bool IsSketchbookFinished(int32_t bookId) const = 0;
    virtual bool IsOutOfContent() const = 0; // whether the player has finished the last book
    virtual int32_t TotalSketchesToCompleteContent() const = 0;
    virtual int32_t TotalOutfitsToCompleteContent() const = 0;

    // ---- the books
    virtual const SketchBookGroups& Books() const = 0;
    virtual const SketchBookGroupSettings* GetBook(int32_t bookId) const = 0;
    virtual const SketchBookPageGroupSettings* GetPage(int32_t bookId, int32_t pageId) const = 0;
    virtual const SketchBookSettings* GetBookSettingsForSketch(int32_t sketchId) const = 0;
    virtual int32_t GetTotalSketchesForBook(int32_t bookId) const = 0;

    // ---- the player's progress
    virtual const SketchBookState* GetSketchbookStatus(int32_t bookId) const = 0;
    virtual const SketchState* GetPurchasedSketchDetails(int32_t sketchId) const = 0;
    virtual SketchBookOutfitDesignItemStatus GetSketchOutfitDesignStatusForSketch(int32_t sketchId) const = 0;
    virtual std::vector<const SketchBookSettings*> GetSketchesOfCurrentSet() const = 0;
    virtual int32_t GetNumOfAvailableSketches() const = 0; // for sale and affordable now, in the book that would open
    virtual int32_t GetPurchasedSketchesCountByBookId(int32_t bookId) const = 0;
    virtual bool HasSketchesToBuy(int32_t bookId) const = 0;        // even if the player can't afford them yet
    virtual int32_t FinishedOutfitsCountForCurrentBook() const = 0; // only outfits whose rewards are collected
    virtual bool IsFullyCompleted(const SketchBookPageStatusDetails& page) const = 0;
    // The first page with a finished outfit whose rewards aren't collected; 0: none.
    virtual int32_t PageWithRewards(int32_t bookId) const = 0;
    virtual bool ReadyToFinish(int32_t bookId) const = 0; // whether the rewards of all its pages are collected
    virtual bool DidFinishFirstSketchbookTutorial() const = 0;

    // ---- what the player does. False means that it wasn't possible and nothing has changed.
    virtual SketchPurchase PurchaseSketch(int32_t sketchId) = 0;      // buys the sketch for stars
    virtual bool PurchaseRedesign(int32_t sketchId) = 0;              // buys another design for coins
    virtual void HandleDesignSketch(int32_t sketchId) = 0;            // sends it to the design page
    virtual void PreviewDesign(int32_t sketchId, int32_t option) = 0; // the first option is 1
    virtual bool ConfirmDesign(int32_t sketchId) = 0;                 // takes the option that was previewed last
    virtual void FinishIntro(int32_t bookId) = 0;

    // ---- rewards. Players get exactly what these functions have shown them.
    virtual std::vector<ItemRewardData> GetPageRewards(int32_t bookId, int32_t pageId) = 0;
    virtual std::vector<ItemRewardData> GetBookRewards(int32_t bookId) = 0;
    // The extra reward for watching a video. Each call draws another one.
    virtual std::optional<ItemConfigAmount> GetRvPageReward(int32_t bookId, int32_t pageId) const = 0;
    virtual std::optional<ItemConfigAmount> GetRvBookReward(int32_t bookId) const = 0;
    // Mark rewards as collected; SketchBookRewards pays them. False: not complete, or collected before.
    virtual bool CollectPage(int32_t bookId, int32_t pageId) = 0;
    virtual bool HandleFinishedSketchbook(int32_t bookId) = 0; // also opens the next book

    // ---- changing books
    virtual bool SetCurrentSketchbook(int32_t bookId) = 0;
    // Whether there is a book that was added after the player had finished all others.
    virtual bool IsNewBookWaiting() const = 0;
    // Moves on from a finished book. False if there is no other, or if one of its outfits isn't paid yet.
    virtual bool IdSketchBookReadyForNewEpisode() = 0;
    // Finishes the outfits of the current book without paying anything. For developers.
    virtual void FinishAllOutfits() = 0;
    virtual void ResetSketchBook(int32_t bookId) = 0; // resets this book and all later ones
};

// For the service that loads the books.
class ISketchBookDataConfigurator {
public:
    virtual ~ISketchBookDataConfigurator() = default;
    virtual void SetupSketchBookData(SketchBookConfiguration configuration) = 0;
};
