#include "Domains/Sketchbook/SketchBookDataProvider.h"
#include "Domains/Data/Analytics/IMMPEpisodeProgressReporter.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Configs/SpecialItemIds.h"

using Status = SketchBookOutfitDesignItemStatus;

// ---- the player's record

void SketchBookDataProvider::LoadSavedData(SketchBookSaveData& record) {
    _record = &record;
    record.OneTimeFlags.GenerateWithKeys(false, SketchBookKeys::All);
    record.CurrentSketchBookID = std::max(record.CurrentSketchBookID, DefaultSketchBookId);
    if (record.SketchBookStatusesByBookIds.empty()) OpenBook(DefaultSketchBookId);
    Current();
    for (auto& [id, book] : record.SketchBookStatusesByBookIds) CatchUpWithConfiguration(book);
}

SketchBookState& SketchBookDataProvider::OpenBook(int32_t bookId) {
    auto [found, isNew] = _record->SketchBookStatusesByBookIds.try_emplace(bookId);
    if (isNew) {
        found->second.SketchbookID = bookId;
        CatchUpWithConfiguration(found->second);
    }
    return found->second;
}

// An update may have added sets and pages to a book that the player has begun, or removed some.
void SketchBookDataProvider::CatchUpWithConfiguration(SketchBookState& book) {
    std::erase_if(book.SketchesToBeDesigned, [this](int32_t id) { return !GetBookSettingsForSketch(id); });
    OpenNextSet(book);
    if (auto* settings = GetBook(book.SketchbookID))
        for (auto& [pageId, page] : settings->Pages)
            if (std::ranges::find(book.PageDetails, pageId, &SketchBookPageStatusDetails::PageID) ==
                book.PageDetails.end())
                book.PageDetails.push_back({.PageID = pageId, .BookId = book.SketchbookID});
    ReorderPageDetails(book);
}

// Opens the first set with a sketch to buy, or else the last set. Returns false if that set was open already.
bool SketchBookDataProvider::OpenNextSet(SketchBookState& book) {
    int32_t before = book.SetID;
    auto isBought = [this](auto* sketch) { return IsPurchased(sketch->SketchId); };
    if (auto* settings = GetBook(book.SketchbookID))
        for (auto& [id, sketches] : settings->BookSets) {
            book.SetID = id;
            if (!std::ranges::all_of(sketches, isBought)) break;
        }
    return book.SetID != before;
}

// Unfinished pages come first, those with the most designs at the top. Pages that no longer exist go to the end.
void SketchBookDataProvider::ReorderPageDetails(SketchBookState& book) {
    for (auto& page : book.PageDetails) Calculate(page);
    std::ranges::sort(book.PageDetails, {}, [this](auto& page) {
        return std::tuple(!GetPage(page.BookId, page.PageID), IsFullyCompleted(page), -page.Completed, page.PageID);
    });
}

void SketchBookDataProvider::Calculate(SketchBookPageStatusDetails& page) const {
    page.Completed = page.Progress = 0;
    auto* settings = GetPage(page.BookId, page.PageID);
    if (!settings) return;
    for (auto& [option, row] : settings->PageOptions)
        if (auto* sketch = GetPurchasedSketchDetails(row->SketchId)) {
            ++page.Progress;
            page.Completed += sketch->Status == Status::Complete;
        }
}

// ---- the player's progress

const SketchBookState* SketchBookDataProvider::GetSketchbookStatus(int32_t bookId) const {
    return ValueOf(_record->SketchBookStatusesByBookIds, bookId);
}

const SketchState* SketchBookDataProvider::GetPurchasedSketchDetails(int32_t sketchId) const {
    return ValueOf(_record->SketchStatusesByPageIds, sketchId);
}

bool SketchBookDataProvider::IsSketchbookFinished(int32_t bookId) const {
    auto* book = GetSketchbookStatus(bookId);
    return book && book->FinishedEpisode;
}

int32_t SketchBookDataProvider::GetLastSketchBookId() const {
    auto& books = _record->SketchBookStatusesByBookIds;
    return books.empty() ? DefaultSketchBookId : books.rbegin()->first;
}

bool SketchBookDataProvider::IsOutOfContent() const {
    int32_t last = GetLastSketchBookId(); // not the open book, which may be an old one
    return IsSketchbookFinished(last) && !GetBook(last + 1);
}

bool SketchBookDataProvider::IsFullyCompleted(const SketchBookPageStatusDetails& page) const {
    auto* settings = GetPage(page.BookId, page.PageID);
    return settings && page.Completed >= int32_t(settings->PageOptions.size());
}

int32_t SketchBookDataProvider::PageWithRewards(int32_t bookId) const {
    if (auto* book = GetSketchbookStatus(bookId))
        for (auto& page : book->PageDetails)
            if (IsFullyCompleted(page) && !page.Collected) return page.PageID;
    return 0;
}

bool SketchBookDataProvider::DidFinishOutfit(int32_t outfitId) const {
    auto isIt = [&](auto& page) {
        auto* settings = GetPage(page.BookId, page.PageID);
        return page.Collected && settings && settings->OutfitId() == outfitId;
    };
    return std::ranges::any_of(_record->SketchBookStatusesByBookIds,
                               [&](auto& book) { return std::ranges::any_of(book.second.PageDetails, isIt); });
}

static int32_t CountCollected(const SketchBookState* book) {
    return book ? int32_t(std::ranges::count(book->PageDetails, true, &SketchBookPageStatusDetails::Collected)) : 0;
}

int32_t SketchBookDataProvider::FinishedOutfitsCountForCurrentBook() const {
    return CountCollected(CurrentSketchBookStatusData());
}

bool SketchBookDataProvider::ReadyToFinish(int32_t bookId) const {
    auto* settings = GetBook(bookId);
    return settings && CountCollected(GetSketchbookStatus(bookId)) >= int32_t(settings->Pages.size());
}

int32_t SketchBookDataProvider::GetPurchasedSketchesCountByBookId(int32_t bookId) const {
    return int32_t(std::ranges::count_if(_record->SketchStatusesByPageIds, [&](auto& sketch) {
        auto* row = GetBookSettingsForSketch(sketch.first);
        return row && row->BookId == bookId;
    }));
}

int32_t SketchBookDataProvider::TotalSketchesToCompleteContent() const {
    int32_t open = 0;
    for (auto& [id, book] : Books()) open += GetTotalSketchesForBook(id) - GetPurchasedSketchesCountByBookId(id);
    return open;
}

int32_t SketchBookDataProvider::TotalOutfitsToCompleteContent() const {
    int32_t open = 0;
    for (auto& [id, book] : Books()) open += int32_t(book.Pages.size());
    for (auto& [id, book] : _record->SketchBookStatusesByBookIds)
        open -= int32_t(std::ranges::count_if(book.PageDetails, [this](auto& page) { return IsFullyCompleted(page); }));
    return open;
}

bool SketchBookDataProvider::DidFinishFirstSketchbookTutorial() const {
    return _ftueDataProvider->IsCompletedKey(FirstLessonKey);
}

// ---- sketches

Status SketchBookDataProvider::GetSketchOutfitDesignStatusForSketch(int32_t sketchId) const {
    if (auto* sketch = GetPurchasedSketchDetails(sketchId)) return sketch->Status;
    auto* row = GetBookSettingsForSketch(sketchId);
    auto* book = CurrentSketchBookStatusData();
    bool isOpen = DebugExtraSketches.contains(sketchId) ||
                  (row && book && row->BookId == book->SketchbookID && row->SetId == book->SetID);
    return isOpen && IsAffordable(*row) ? Status::ActiveCta : Status::Inactive;
}

bool SketchBookDataProvider::IsAffordable(const SketchBookSettings& sketch) const {
    return int64_t(_currencyDataProvider->GetCurrencyAmount(CurrencyType::Xp)) >= sketch.SketchXp;
}

std::vector<const SketchBookSettings*> SketchBookDataProvider::SketchesOfOpenSet(int32_t bookId) const {
    auto* book = GetSketchbookStatus(bookId);
    auto* set = _books.Set(bookId, book ? book->SetID : DefaultSketchSetId);
    return set ? *set : SketchBooks::Sketches();
}

int32_t SketchBookDataProvider::GetNumOfAvailableSketches() const {
    return int32_t(std::ranges::count_if(SketchesOfOpenSet(BookThatOpens()), [this](auto* sketch) {
        return !IsPurchased(sketch->SketchId) && IsAffordable(*sketch);
    }));
}

SketchPurchase SketchBookDataProvider::PurchaseSketch(int32_t sketchId) {
    if (GetSketchOutfitDesignStatusForSketch(sketchId) != Status::ActiveCta) return SketchPurchase::Refused;
    auto name = std::to_string(sketchId);
    _record->SketchStatusesByPageIds[sketchId] = {sketchId, name, name, Status::Purchased};
    HandleDesignSketch(sketchId);
    bool opensNextSet = OpenNextSet(Current());
    _userBalanceService->UpdateCurrency(CurrencyType::Xp, -GetBookSettingsForSketch(sketchId)->SketchXp, false);
    return opensNextSet ? SketchPurchase::OpenedNextSet : SketchPurchase::Bought;
}

bool SketchBookDataProvider::PurchaseRedesign(int32_t sketchId) {
    auto* row = GetBookSettingsForSketch(sketchId);
    if (!row || GetSketchOutfitDesignStatusForSketch(sketchId) != Status::Complete) return false;
    if (int64_t(_currencyDataProvider->GetCurrencyAmount(CurrencyType::Coins)) < row->RedesignCoins) return false;
    HandleDesignSketch(sketchId);
    _userBalanceService->UpdateCurrency(CurrencyType::Coins, -row->RedesignCoins, false,
                                        CurrencyKeys::AnalyticsActionKey, "redesign");
    return true;
}

void SketchBookDataProvider::HandleDesignSketch(int32_t sketchId) {
    auto* sketch = ValueOf(_record->SketchStatusesByPageIds, sketchId);
    if (!sketch) return;
    sketch->Status = Status::Purchased;
    auto& waiting = Current().SketchesToBeDesigned;
    std::erase(waiting, sketchId);
    waiting.push_back(sketchId);
    ReorderPageDetails(Current());
}

void SketchBookDataProvider::PreviewDesign(int32_t sketchId, int32_t option) {
    if (auto* sketch = ValueOf(_record->SketchStatusesByPageIds, sketchId))
        sketch->TemporarySketchVersion = std::to_string(sketchId) + "_" + std::to_string(option);
}

bool SketchBookDataProvider::ConfirmDesign(int32_t sketchId) {
    auto* sketch = ValueOf(_record->SketchStatusesByPageIds, sketchId);
    if (!sketch || !std::erase(Current().SketchesToBeDesigned, sketchId)) return false;
    sketch->SketchVersion = sketch->TemporarySketchVersion;
    sketch->Status = Status::Complete;
    ReorderPageDetails(Current());
    return true;
}

// ---- rewards

static std::vector<ItemRewardData> CurrencyRewards(const auto& settings) {
    std::vector<ItemRewardData> rewards;
    auto add = [&](int32_t money, auto amount) {
        if (amount && int32_t(*amount) > 0) rewards.push_back({money, int32_t(*amount), true});
    };
    add(SpecialItemIds::CoinsItemID, settings.Coins);
    add(SpecialItemIds::GemsItemID, settings.Gems);
    add(SpecialItemIds::EnergyItemID, settings.Energy);
    return rewards;
}

// Drawn once and saved, so that the page pays the item that it has always shown. 0: none.
int32_t SketchBookDataProvider::DrawItemReward(const SketchPageRewardsSettings& settings) {
    auto& drawn = OpenBook(settings.BookId).PageRewards;
    auto known = std::ranges::find(drawn, settings.PageId, &IntPair::first);
    if (known != drawn.end()) return known->second;
    if (settings.ItemRewards.empty()) return 0;
    auto& reward = EnumerableExtensions::RandomItem(settings.ItemRewards);
    auto* item = _itemsDataProvider->GetItemOfRankAndCollection(reward.ItemRank, reward.ItemCollectionType);
    if (!item) return 0;
    drawn.push_back({settings.PageId, item->ID});
    _playerProgress->SaveProgress(SavePriority::Medium, "Outfit's reward drawn");
    return item->ID;
}

std::vector<ItemRewardData> SketchBookDataProvider::GetPageRewards(int32_t bookId, int32_t pageId) {
    static constexpr size_t Most = 3;
    auto* page = GetPage(bookId, pageId);
    if (!page || !page->PageRewards || !GetSketchbookStatus(bookId)) return {};
    auto rewards = CurrencyRewards(*page->PageRewards);
    if (rewards.size() < Most)
        if (int32_t item = DrawItemReward(*page->PageRewards)) rewards.push_back({item, 1, false});
    return rewards;
}

std::vector<ItemRewardData> SketchBookDataProvider::GetBookRewards(int32_t bookId) {
    auto* settings = GetBook(bookId);
    if (!settings || !settings->BookRewards || !GetSketchbookStatus(bookId)) return {};
    auto& items = OpenBook(bookId).SketchBookItemRewards;
    if (items.empty())
        for (auto& reward : settings->BookRewards->ItemRewards)
            if (auto* item = _itemsDataProvider->GetItemOfRankAndCollection(reward.ItemRank, reward.ItemCollectionType))
                items.push_back(item->ID);
    std::vector<ItemRewardData> rewards;
    for (int32_t item : items) rewards.push_back({item, 1, false});
    std::ranges::copy(CurrencyRewards(*settings->BookRewards), std::back_inserter(rewards));
    return rewards;
}

template <class Settings>
std::optional<ItemConfigAmount> SketchBookDataProvider::RvReward(const Settings* settings) const {
    if (!settings || settings->RvItemRank <= 0) return {};
    return _itemsDataProvider->GetRandomItemOfGroupDepartmentAndRank(settings->RvItemType, settings->RvItemRank,
                                                                     ItemDepartmentType::All);
}

std::optional<ItemConfigAmount> SketchBookDataProvider::GetRvPageReward(int32_t bookId, int32_t pageId) const {
    auto* page = GetPage(bookId, pageId);
    return RvReward(page ? page->PageRewards : nullptr);
}

std::optional<ItemConfigAmount> SketchBookDataProvider::GetRvBookReward(int32_t bookId) const {
    auto* book = GetBook(bookId);
    return RvReward(book ? book->BookRewards : nullptr);
}

bool SketchBookDataProvider::CollectPage(int32_t bookId, int32_t pageId) {
    auto* book = ValueOf(_record->SketchBookStatusesByBookIds, bookId);
    if (!book) return false;
    auto page = std::ranges::find(book->PageDetails, pageId, &SketchBookPageStatusDetails::PageID);
    if (page == book->PageDetails.end() || page->Collected || !IsFullyCompleted(*page)) return false;
    page->Collected = true;
    return true;
}

bool SketchBookDataProvider::HandleFinishedSketchbook(int32_t bookId) {
    auto* book = ValueOf(_record->SketchBookStatusesByBookIds, bookId);
    if (!book || book->FinishedEpisode || !ReadyToFinish(bookId)) return false;
    book->FinishedEpisode = true;
    if (GetBook(bookId + 1)) OpenBook(bookId + 1);
    LogGameEvent("sb_complete", {{"episode_number", _currentEpisode->CurrentEpisodeId()}, {"sb_id", bookId}});
    LogGameEvent("sketchbook_complete", {{"sketchbook_id", bookId}}, AnalyticsHandlerType::Singular);
    for (auto* reporter : Services::All<IMMPSketchbookProgressReporter>())
        reporter->ReportSketchbookAlbumCompleted(bookId);
    return true;
}

// ---- changing books

bool SketchBookDataProvider::SetCurrentSketchbook(int32_t bookId) {
    if (!GetBook(bookId)) return false;
    _record->CurrentSketchBookID = bookId;
    Current();
    return true;
}

bool SketchBookDataProvider::IsNewBookWaiting() const {
    return IsSketchbookFinished(GetLastSketchBookId()) && GetBook(GetLastSketchBookId() + 1);
}

// The current book. If it is finished and has no rewards left, the next unfinished one.
int32_t SketchBookDataProvider::BookThatOpens() const {
    int32_t current = CurrentSketchBookID();
    if (!IsSketchbookFinished(current) || PageWithRewards(current)) return current;
    for (auto& [id, book] : _record->SketchBookStatusesByBookIds)
        if (id > current && !book.FinishedEpisode && GetBook(id)) return id;
    return IsNewBookWaiting() ? GetLastSketchBookId() + 1 : current;
}

bool SketchBookDataProvider::IdSketchBookReadyForNewEpisode() {
    int32_t next = BookThatOpens();
    return next != CurrentSketchBookID() && SetCurrentSketchbook(next);
}

void SketchBookDataProvider::FinishAllOutfits() {
    auto& book = Current();
    for (auto* sketch : _books.SketchesOf(book.SketchbookID)) {
        auto design = std::to_string(sketch->SketchId) + "_1";
        _record->SketchStatusesByPageIds[sketch->SketchId] = {sketch->SketchId, design, design, Status::Complete};
    }
    book.SketchesToBeDesigned.clear();
    CatchUpWithConfiguration(book);
}

void SketchBookDataProvider::ResetSketchBook(int32_t bookId) {
    if (!GetBook(bookId)) return;
    std::erase_if(_record->SketchBookStatusesByBookIds, [&](auto& book) { return book.first >= bookId; });
    std::erase_if(_record->SketchStatusesByPageIds, [&](auto& sketch) {
        auto* row = GetBookSettingsForSketch(sketch.first);
        return row && row->BookId >= bookId;
    });
    SetCurrentSketchbook(bookId);
}
