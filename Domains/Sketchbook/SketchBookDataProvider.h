/*
 * Joins the configured content in _books with the player's progress behind _record. Content
 * lookups go straight to _books, while the purchase, design and collect steps change the record. A
 * sketch goes from PurchaseSketch through PreviewDesign to ConfirmDesign; CollectPage and
 * HandleFinishedSketchbook then close its page and book, and IdSketchBookReadyForNewEpisode moves
 * on to the next book. After a new configuration the record is loaded again, so that a book begun
 * earlier takes up added sets and pages.
 */
#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Sketchbook/SketchBooks.h"

// The player's progress in the sketchbooks. Each step changes the balance and the record together, so that no save can
// have one without the other. Callers request the save themselves, except for rewards that are drawn when a page is
// shown.
class SketchBookDataProvider : public Service,
                               public ISketchBookDataProvider,
                               public ISketchBookDataConfigurator,
                               public ISavedDataLoader<SketchBookSaveData> {
public:
    // Replaces the whole content, so pointers obtained earlier from GetBook, GetPage or
    // GetBookSettingsForSketch dangle afterwards. The record isn't touched here.
    void SetupSketchBookData(SketchBookConfiguration configuration) override {
        _books = SketchBooks(std::move(configuration));
    }
    // Steps are written into the loaded record itself: loading the same one again after a new
    // configuration finds the earlier progress. It must therefore outlive its use here.
    void LoadSavedData(SketchBookSaveData& record) override;

    int32_t CurrentSketchBookID() const override { return _record->CurrentSketchBookID; }
    const SketchBookState* CurrentSketchBookStatusData() const override {
        return GetSketchbookStatus(CurrentSketchBookID());
    }
    bool IsPurchased(int32_t sketchId) const override { return GetPurchasedSketchDetails(sketchId); }
    bool DidFinishOutfit(int32_t outfitId) const override;
    bool IsSketchbookFinished(int32_t bookId) const override;
    bool IsOutOfContent() const override;
    int32_t TotalSketchesToCompleteContent() const override;
    int32_t TotalOutfitsToCompleteContent() const override;

    const SketchBookGroups& Books() const override { return _books.All(); }
    const SketchBookGroupSettings* GetBook(int32_t bookId) const override { return _books.Book(bookId); }
    const SketchBookPageGroupSettings* GetPage(int32_t bookId, int32_t pageId) const override {
        return _books.Page(bookId, pageId);
    }
    const SketchBookSettings* GetBookSettingsForSketch(int32_t sketchId) const override {
        return _books.Sketch(sketchId);
    }
    // Counts the sketches of every set, open or not, and gives 0 for an unknown book. The list is
    // built anew on each call.
    int32_t GetTotalSketchesForBook(int32_t bookId) const override { return int32_t(_books.SketchesOf(bookId).size()); }

    const SketchBookState* GetSketchbookStatus(int32_t bookId) const override;
    const SketchState* GetPurchasedSketchDetails(int32_t sketchId) const override;
    SketchBookOutfitDesignItemStatus GetSketchOutfitDesignStatusForSketch(int32_t sketchId) const override;
    std::vector<const SketchBookSettings*> GetSketchesOfCurrentSet() const override {
        return SketchesOfOpenSet(CurrentSketchBookID());
    }
    int32_t GetNumOfAvailableSketches() const override;
    int32_t GetPurchasedSketchesCountByBookId(int32_t bookId) const override;
    // Neither the stars nor the open set matter here: with 2 of 3 sketches bought the answer is
    // true, even if the third belongs to a later set.
    bool HasSketchesToBuy(int32_t bookId) const override {
        return GetPurchasedSketchesCountByBookId(bookId) < GetTotalSketchesForBook(bookId);
    }
    int32_t FinishedOutfitsCountForCurrentBook() const override;
    bool IsFullyCompleted(const SketchBookPageStatusDetails& page) const override;
    int32_t PageWithRewards(int32_t bookId) const override;
    bool ReadyToFinish(int32_t bookId) const override;
    bool DidFinishFirstSketchbookTutorial() const override;

    // Refuses a sketch that is unknown, already bought, too expensive or part of a later set.
    // OpenedNextSet means that this purchase was the last one the open set needed.
    SketchPurchase PurchaseSketch(int32_t sketchId) override;
    bool PurchaseRedesign(int32_t sketchId) override;
    // Moves the sketch to the end of those waiting for a design: {1, 2} becomes {2, 1} for sketch
    // 1.
    void HandleDesignSketch(int32_t sketchId) override;
    void PreviewDesign(int32_t sketchId, int32_t option) override;
    // Turns the previewed option into the sketch's version, so option 2 of sketch 1 gives "1_2". A
    // second call without a new redesign returns false.
    bool ConfirmDesign(int32_t sketchId) override;
    void FinishIntro(int32_t bookId) override { OpenBook(bookId).FinishedIntro = true; }

    // Not const, because the first call may draw an item and save it; later calls return the same
    // rewards.
    std::vector<ItemRewardData> GetPageRewards(int32_t bookId, int32_t pageId) override;
    std::vector<ItemRewardData> GetBookRewards(int32_t bookId) override;
    std::optional<ItemConfigAmount> GetRvPageReward(int32_t bookId, int32_t pageId) const override;
    std::optional<ItemConfigAmount> GetRvBookReward(int32_t bookId) const override;
    // Marks the page as collected but pays nothing. True comes once per page, so the caller has to
    // pay then.
    bool CollectPage(int32_t bookId, int32_t pageId) override;
    bool HandleFinishedSketchbook(int32_t bookId) override;

    bool SetCurrentSketchbook(int32_t bookId) override;
    bool IsNewBookWaiting() const override;
    // Despite its form as a question, this opens the next book when it returns true; asking again
    // at once returns false.
    bool IdSketchBookReadyForNewEpisode() override;
    void FinishAllOutfits() override;
    // Makes this book the current one and drops the progress in it and in later books; earlier
    // books keep theirs.
    void ResetSketchBook(int32_t bookId) override;

    static constexpr const char* FirstLessonKey = "FTUE_sb_tutorial_ends";
    void CompleteByKey(const std::string& key) override { _record->OneTimeFlags.CompleteByKey(key); }
    bool IsCompletedKey(const std::string& key) override { return _record->OneTimeFlags.IsCompletedKey(key); }
    void ResetByKey(const std::string& key) override { _record->OneTimeFlags.ResetByKey(key); }

private:
    static constexpr int32_t DefaultSketchBookId = 1, DefaultSketchSetId = 1;

    SketchBookState& Current() { return OpenBook(CurrentSketchBookID()); }
    SketchBookState& OpenBook(int32_t bookId);
    void CatchUpWithConfiguration(SketchBookState& book);
    bool OpenNextSet(SketchBookState& book);
    void ReorderPageDetails(SketchBookState& book);
    void Calculate(SketchBookPageStatusDetails& page) const;
    int32_t GetLastSketchBookId() const;
    int32_t BookThatOpens() const; // the book that the player would see now
    std::vector<const SketchBookSettings*> SketchesOfOpenSet(int32_t bookId) const;
    bool IsAffordable(const SketchBookSettings& sketch) const;
    int32_t DrawItemReward(const SketchPageRewardsSettings& settings);
    template <class Settings> std::optional<ItemConfigAmount> RvReward(const Settings* settings) const;

    SketchBooks _books;
    SketchBookSaveData _newPlayer;
    // Starts at the member above, so the inline getters have a valid record before one is loaded.
    // A memberwise copy of this object would still point into the original.
    SketchBookSaveData* _record = &_newPlayer;

    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IUserBalanceService> _userBalanceService;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<ICurrentEpisode> _currentEpisode;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IPlayerSaveManager> _playerProgress;
};
