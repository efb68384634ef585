/*
 * Collecting marks the page or book in the provider first, and that mark decides whether anything
 * is paid. Payment, the log entry and the observers' event follow, and the save comes last, so it
 * holds both the mark and the payment.
 */
#include "Domains/Sketchbook/SketchBookRewards.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Sketchbook/SketchbookEvent.h"

void SketchBookRewards::Pay(const std::vector<ItemRewardData>& rewards, const ItemConfigAmount& bonus,
                            const std::string& source) {
    for (auto& reward : rewards) _rewards->CollectReward(reward, {}, source, RewardPart::DataOnly);
    // Runs without a video too; the bonus is then a default ItemConfigAmount.
    _rewards->CollectReward(bonus, {}, "rv_reward", RewardPart::DataOnly);
}

bool SketchBookRewards::CollectOutfit(int32_t bookId, int32_t pageId, const ItemConfigAmount& bonus) {
    if (!_books->CollectPage(bookId, pageId)) return false;
    _newOutfit = _books->GetPage(bookId, pageId)->OutfitId();
    Pay(_books->GetPageRewards(bookId, pageId), bonus, "outfit_complete");
    LogGameEvent("outfit_complete", {{"episode_number", _episode->CurrentEpisodeId()}, {"page_id", pageId}});
    auto& pages = _books->GetSketchbookStatus(bookId)->PageDetails;
    // The search result is dereferenced unchecked, which relies on CollectPage having accepted
    // this page above.
    SketchbookObserver::FireEvent<SketchbookEvent::SketchbookOutfitComplete>(
        *std::ranges::find(pages, pageId, &SketchBookPageStatusDetails::PageID));
    _playerProgress->SaveProgress(SavePriority::Medium, "sketchbook_outfit_complete");
    return true;
}

bool SketchBookRewards::CollectBook(int32_t bookId, const ItemConfigAmount& bonus) {
    if (!_books->HandleFinishedSketchbook(bookId)) return false;
    Pay(_books->GetBookRewards(bookId), bonus, "sb_complete");
    LogGameEvent("sb_claimed");
    SketchbookObserver::FireEvent<SketchbookEvent::SketchbookAlbumCompleted>(*_books->GetSketchbookStatus(bookId));
    _playerProgress->SaveProgress(SavePriority::Medium, "sketchbook_complete");
    return true;
}
