/*
 * Checks the path of a gift from being won, through the save, to the button and onto the board.
 * GiftRules plays the other parts itself: it is the view, the current episode, the list of needed
 * items and the save manager. A win is sent as an event, the provider keeps it in Record, and the
 * controller tells the view what to show. A tap sends the gift to the board through another event,
 * which the fixture answers by placing the item.
 */
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Items/Gifts/GiftsDataProvider.h"
#include "Domains/Items/Gifts/ItemGiftsController.h"
#include "Domains/Items/Tests/Studio.h"
#include "engine/core/Loop.h"

namespace {
struct GiftRules : BoardRules, IGiftsView, ICurrentEpisode, INeededItems, IPlayerSaveManager {
    // The provider works on this record directly, so tests can change it and see the result. It is
    // declared before Later and therefore outlives the services that use it.
    GiftsSaveData Record;
    Services Later;
    GiftsDataProvider& Gifts = Later.Add<GiftsDataProvider, IGiftsDataProvider>();
    ItemGiftsController& Controller = Later.Add<ItemGiftsController, IItemsGiftsController>();
    std::string Seen;            // what the button shows
    std::vector<int32_t> Wanted; // the items that clients need
    int Saves = 0;
    Owner Me;

    GiftRules() {
        // The fixture must be offered before Start, when the services look for what they need, and
        // the save is loaded after that.
        Later.Offer<ICurrentEpisode, INeededItems, IPlayerSaveManager>(*this);
        Later.Start();
        Gifts.LoadSavedData(Record);
        // Puts each gift on a free cell, as the board does.
        BoardObserver::AddListener<BoardEvent::GiftClicked>(
            &Me, [this](int32_t id, Vec2) { Put(id, Board.GetEmptyCells().front()); });
    }
    // The controller is destroyed after this body, when the view part can no longer be called, so
    // it has to let go of the view here.
    ~GiftRules() { Controller.BindView(nullptr); }
    void Win(int32_t id) { ItemObserver::FireEvent<ItemEvent::ItemGiftAdded>(id); }

    void ShowGift(const ItemGiftData& gift) override {
        Seen = std::to_string(gift.ItemId) + " of " + std::to_string(gift.Unclaimed);
    }
    void TriggerNoGifts() override { Seen = "none"; }
    void TriggerFullBoard() override { Seen = "full"; }
    void TriggerSpawnSound() override {}
    int32_t CurrentEpisodeId() const override { return 1; }
    bool IsDataReady() const override { return true; }
    bool IsNeeded(int32_t id) const override { return std::ranges::count(Wanted, id); }
    std::vector<int32_t> GetCurrentEpisodeNeededItems() const override { return Wanted; }
    std::vector<int32_t> GetMissingItems() const override { return Wanted; }
    void SaveProgress(SavePriority, const std::string&, bool) override { ++Saves; }
    void ToggleSaveLock(bool) override {}
    bool IsSaveLocked() const override { return false; }
};
} // namespace

TEST_CASE_FIXTURE(GiftRules, "the last gift won comes out first, one for each tap, while there is room") {
    int empty = 0;
    Observer<ItemEvent>::AddListener<ItemEvent::ItemGiftsEmpty>(&Me, [&] { ++empty; });
    for (int32_t id : {1401, 0, 1501, -20, 1701}) Win(id);
    // Each of the five events saves, but 0 and -20 are not kept as gifts, so the button later
    // counts 3.
    CHECK(Saves == 5);
    Controller.BindView(this);
    CHECK(Seen.empty());
    // The button appears with a delay: nothing is shown right after binding, and 70 frames, a
    // little over a second, are enough.
    for (int i = 0; i < 70; ++i) Loop::Frame(1 / 60.f);
    CHECK(Seen == "1701 of 3");
    CHECK(Gifts.HasGift(1401));
    OnGiftsButtonClicked({});
    CHECK(Seen == "1501 of 2");
    Board.FillGridWith(Items.GetBoxItem(), {});
    OnGiftsButtonClicked({});
    CHECK(Seen == "full");
    // A tap on a full board must not use up a gift, as there is no cell to put it on.
    CHECK(Gifts.PeekNextGift()->Unclaimed == 2);
    Board.RemoveItemFrom({3, 3}, true);
    // Two free cells for the two gifts left; the event for no more gifts may come with the second
    // tap, not with the first.
    Board.RemoveItemFrom({4, 4}, true);
    OnGiftsButtonClicked({});
    CHECK(empty == 0);
    OnGiftsButtonClicked({});
    CHECK(Seen == "none");
    CHECK(empty == 1);
    CHECK(Board.HasItem(1401));
    CHECK(Board.HasItem(1501));
    CHECK(Board.HasItem(1701));
}

TEST_CASE_FIXTURE(GiftRules, "among several gifts, that of a lesson comes out first, then one that helps a client") {
    int32_t closet = int32_t(ItemCollectionType::Closets) * 100 + 4;
    for (int32_t id : {1401, closet, 1701, 1501}) Win(id);
    Controller.BindView(this);
    // For 1402 the case comes before the shirt 1401, which could be merged into it. 1701 is itself
    // a gift. Nothing here helps with 1601, so the last gift won is next.
    for (auto& [wanted, seen] : {std::pair(1402, "1304 of 4"), {1701, "1701 of 4"}, {1601, "1501 of 4"}}) {
        Wanted = {wanted};
        // Wanted is changed directly, so this event is what makes the controller choose again.
        TasksObserver::FireEvent<TaskEvent::TaskCompleted>(TaskCompleteData{});
        CHECK(Seen == seen);
        // The gift on the button is the next one.
        CHECK(std::to_string(Gifts.PeekNextGift()->ItemId) == Seen.substr(0, 4));
    }
    // The gift stays first for as long as the returned handle lives. Resetting it brings back the
    // usual order, and the count stays at 4.
    auto lesson = Gifts.PutFirst(1401);
    CHECK(Seen == "1401 of 4");
    lesson.reset();
    CHECK(Seen == "1501 of 4");
}

TEST_CASE_FIXTURE(GiftRules, "a gift that the catalogue does not know stays in the save") {
    Record.UnclaimedGifts.Items = {1401, 9999};
    // 9999 was won last, but it is passed over and keeps its place in the record.
    CHECK(Gifts.GetNextGift()->ItemId == 1401);
    CHECK(!Gifts.AreAnyUnclaimedGifts());
    CHECK(!Gifts.HasGift(9999)); // otherwise a lesson would wait until the player opens it
    CHECK(Record.UnclaimedGifts.Items == std::vector{9999});
    for (int i = 0; i < 3; ++i) Win(1401);
    Controller.AutoMergeGifts();
    // Two of the three shirts merge into 1402, the third stays, and the unknown gift is left
    // alone.
    CHECK(Record.UnclaimedGifts.Items == std::vector{9999, 1402, 1401});
}

TEST_CASE_FIXTURE(GiftRules, "the flags of gifts are set up once") {
    CHECK(Gifts.IsCompletedKey(GiftKeys::FirstGiftingReadyKey));
    CHECK(!Gifts.IsCompletedKey(GiftKeys::FirstGiftingCompleteKey));
    Win(1401);
    CHECK(!Gifts.IsCompletedKey(GiftKeys::FirstGiftingReadyKey));
    Gifts.LoadSavedData(Record);
    // Loading a second time must not set the flag again, or the win above would be forgotten with
    // each start of the game.
    CHECK(!Gifts.IsCompletedKey(GiftKeys::FirstGiftingReadyKey));
}
