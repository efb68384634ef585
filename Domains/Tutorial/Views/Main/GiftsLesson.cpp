// After the first episode, the gifts from its chest wait beside the clients.
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Tutorial/Views/Lessons.h"
#include "Domains/Tutorial/Views/Main/BaseMainTutorialHandler.h"

namespace {

// A gift that can be merged lands beside its partner, because merging cases is the next lesson.
struct FirstEpisodeGiftsTutorialHandler : BaseMainTutorialHandler {
    FirstEpisodeGiftsTutorialHandler() : BaseMainTutorialHandler(2) {}
    bool IsItsMoment() override { return !_gridDataProvider->IsGridFull(); }

    Task<bool> Teach() override {
        _ftueDataProvider->CompleteByKey("finished_first_episode");
        _scope->BlockPopups();
        co_await RealSeconds(1);
        if (!_giftsDataProvider->AreAnyUnclaimedGifts()) co_return true; // the player has already taken them
        _scope->PlaceSpawns([this](const ItemConfig& gift) { return FindCellFor(gift); });
        if (!co_await ShowGifts(Key())) co_return false;
        co_await When(
            [this] { return !_giftsDataProvider->AreAnyUnclaimedGifts() || _gridDataProvider->IsGridFull(); });
        _scope->GiveBack();
        co_await RealSeconds(0.8f); // the last gift is still flying
        co_return !_giftsDataProvider->AreAnyUnclaimedGifts();
    }

private:
    std::optional<Int2> FindCellFor(const ItemConfig& gift) {
        auto partner = _gridDataProvider->FindItemWithId(gift.ID);
        return partner ? FindRoomBeside(partner) : std::nullopt;
    }
    Inject<IGiftsDataProvider> _giftsDataProvider;
};

} // namespace

void AddGiftsLesson(Services& services) {
    AddLesson<FirstEpisodeGiftsTutorialHandler>(services, "FTUE_first_gift_clicked");
}
