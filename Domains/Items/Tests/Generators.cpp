/*
 * Checks the items that give other items: cases, which charge in rounds, and gift packs and goody
 * bags, which are filled once. CaseRules puts a case on the board and moves a clock by hand, so
 * hours of charging take no real time. Many tests compare a case that stayed on the board with one
 * rebuilt from its save, because both must reach the same round and the same number of items.
 */
#include "Domains/Items/Tests/Studio.h"

using Status = ItemCaseChargingStatus;

namespace {
struct CaseRules : BoardRules {
    std::shared_ptr<CaseGridItem> Closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {0, 0}));

    // Empties a case as the player's taps do.
    int32_t Empty(CaseGridItem& from) {
        // The first tap starts the charging clock; without it the waits in the tests would change
        // nothing.
        from.HandleFirstSpawn();
        int32_t count = 0;
        while (from.PopRandomItemToSpawn()) ++count;
        from.MarkAsEmpty();
        return count;
    }
    void Wait(double seconds) {
        // Moving the clock does not change the case by itself. UpdateTime makes it compare the
        // clock with the end of its round.
        Pass(seconds);
        Closet->UpdateTime();
    }
    std::shared_ptr<CaseGridItem> Reloaded(double secondsAway) {
        // The save is taken before the clock moves, so the new item has to work out the time away
        // by itself. Closet is not updated here and still holds its old state.
        auto saved = Closet->GetItemSaveData();
        Pass(secondsAway);
        auto item = std::make_shared<CaseGridItem>(Int2{}, Closet->ConfigData());
        item->Initialize();
        item->Load(saved);
        return item;
    }
    static std::map<int32_t, int32_t> Amounts(const GridItemSaveData& saved) {
        std::map<int32_t, int32_t> amounts;
        // Adds up, since a save may list the same item in more than one entry.
        for (auto& item : saved.AvailableItemsToSpawn) amounts[item.ItemId] += item.Amount;
        return amounts;
    }
};
} // namespace

TEST_CASE_FIXTURE(CaseRules, "a case gives its items by weight, in three rounds") {
    CHECK(Closet->IsFull());
    // 21 and 9 of 30 items are a split of 70 to 30.
    CHECK(Amounts(Closet->GetItemSaveData()) == std::map<int32_t, int32_t>{{1401, 21}, {1501, 9}});
    CHECK(Empty(*Closet) == 30);
    CHECK(Closet->IsEmpty());
    CHECK(Board.AllCasesAreEmpty());
    CHECK(Closet->PriceToSkip() == 4);
    // A charge takes 600 seconds: at 599 the case is still empty, and one second later round 1
    // begins. The rounds hold 30, 20 and 10 items, then round 0 starts again with 30.
    Wait(599);
    CHECK(Closet->IsEmpty());
    CHECK(Closet->PriceToSkip() == 0);
    Wait(1);
    CHECK(Closet->CurrentRound() == 1);
    CHECK(Empty(*Closet) == 20);
    Wait(600);
    CHECK(Empty(*Closet) == 10);
    Wait(600);
    CHECK(Closet->CurrentRound() == 0);
    CHECK(Closet->AvailableSpawnCount() == 30);
    Wait(100'000); // nothing charges before the first tap
    CHECK(Closet->CurrentStatus() == Status::ReadyForFirstInput);
}

TEST_CASE_FIXTURE(CaseRules, "a case also charges while the game is closed") {
    struct Row {
        double Away;
        int32_t Round, Items;
    };
    // After 1500 seconds away there is still just one new round, although two charges would fit.
    // From 1800 seconds, three times 600, the case is back in round 0 and full.
    for (auto row : {Row{599, 0, 0}, {600, 1, 20}, {1500, 1, 20}, {1800, 0, 30}, {1e7, 0, 30}, {-5000, 0, 0}}) {
        CAPTURE(row.Away);
        // Each row needs a new case, as the clock keeps what earlier rows added to it.
        Closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, Board.GetEmptyCells().front()));
        Empty(*Closet);
        auto back = Reloaded(row.Away);
        CHECK(back->CurrentRound() == row.Round);
        CHECK(back->AvailableSpawnCount() == row.Items);
        CHECK(back->CurrentTime() <= 600); // even if the clock was set back
    }
    // Items that are left are added to the next round.
    Closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, Board.GetEmptyCells().front()));
    Closet->HandleFirstSpawn();
    for (int i = 0; i < 25; ++i) Closet->PopRandomItemToSpawn();
    CHECK(Reloaded(0)->AvailableSpawnCount() == 5);
    // 5 left and 20 from round 1 make 25.
    CHECK(Reloaded(700)->AvailableSpawnCount() == 25);
    // Closet was not updated after its 25 taps, so the 20 new items have to come in on the way
    // through storage.
    auto stored = Closet->GetStorageSaveData();
    auto fromStorage = std::make_shared<CaseGridItem>(Int2{}, Closet->ConfigData());
    fromStorage->Initialize();
    fromStorage->LoadFromStorage(stored);
    CHECK(fromStorage->AvailableSpawnCount() == 25);
}

TEST_CASE_FIXTURE(CaseRules, "what a case holds does not depend on restarting the game") {
    auto tap = [&] {
        Closet->HandleFirstSpawn();
        Closet->PopRandomItemToSpawn();
    };
    auto both = [&](double seconds) { // what the case holds after a wait, with and without a restart
        // Reloaded has already moved the clock, so Closet needs just an update to stand at the
        // same moment. Another Pass here would compare two different times.
        auto restarted = Reloaded(seconds)->AvailableSpawnCount();
        Closet->UpdateTime();
        CHECK(restarted == Closet->AvailableSpawnCount());
        return restarted;
    };
    std::vector<int32_t> nibbled; // one tap in each round
    for (int round = 0; round < 3; ++round) {
        tap();
        nibbled.push_back(both(600));
    }
    // 30 - 1 + 20 = 49, then 49 - 1 + 10 = 58. The third charge returns to round 0, which adds
    // nothing to the 57 left after the tap.
    CHECK(nibbled == std::vector{49, 58, 57});
    // This tap leaves 56, and the 20 of round 1 would make 76, so the limit of 60 applies.
    tap();
    CHECK(both(600) == 60); // never more than twice a full case

    Closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {1, 0}));
    Empty(*Closet);
    Wait(700);
    // 700 + 1100 = 1800 seconds since the case was emptied, the length of three charges, so it is
    // full again instead of holding the 20 of round 1.
    CHECK(both(1100) == 30); // ready, but not tapped for as long as all rounds take
    // The waits add up to 1900 seconds, more than three charges, but the last emptying was 200
    // seconds ago. Time must count from there, or the case would fill too early.
    for (double wait : {600, 1100, 200}) {
        Empty(*Closet);
        Wait(wait);
    }
    CHECK(both(0) == 0); // three charges after the first tap, but emptied only a moment ago
}

TEST_CASE_FIXTURE(CaseRules, "a lesson refills an empty case") {
    Empty(*Closet);
    Closet->ResetAvailableItems(false);
    CHECK(Closet->Available());
    CHECK(Closet->IsFull());
    CHECK(Closet->CurrentTime() == 0);
}

TEST_CASE_FIXTURE(CaseRules, "boosts come first, and only an empty case can skip time") {
    Closet->HandleFirstSpawn();
    auto end = Closet->RoundEndTimestamp();
    Closet->SkipTime(100);
    // The case still holds items, so the skip must not move the end of the round.
    CHECK(Closet->RoundEndTimestamp() == end);
    Empty(*Closet);
    Closet->BoostItems(3);
    CHECK(Closet->Available());
    CHECK(Reloaded(0)->AvailableSpawnCount() == 3);
    auto looked = Closet->PeekItemToSpawn();
    // Peeking has to settle on an item without taking it, or the item shown would differ from the
    // one popped next.
    CHECK(Closet->PeekItemToSpawn() == looked);
    CHECK(Closet->PopRandomItemToSpawn() == looked);
    CHECK(Empty(*Closet) == 2);
    CHECK(Closet->IsEmpty());
    Closet->SkipTime(200);
    // 600 - 200 = 400 seconds remain, so neither the boosts nor using them up restarted the
    // charge.
    CHECK(Closet->CurrentTime() == doctest::Approx(400));
    Closet->SkipTime(1e6f);
    // A skip far longer than the rest of the charge ends this one charge and is not carried into
    // later rounds.
    CHECK(Closet->CurrentRound() == 1);
}

TEST_CASE_FIXTURE(BoardRules, "a merged case has the boosts of both") {
    SmallCatalogue catalogue;
    auto larger = catalogue.CaseItemConfigurations.front();
    SmallCatalogue::Fill(larger, ItemDepartmentType::Outfit, ItemCollectionType::Closets, 5);
    // Without a case of rank 5 in the catalogue the two cases of rank 4 would have nothing to
    // merge into.
    catalogue.CaseItemConfigurations.push_back(larger);
    Items.Init(catalogue);
    // The column is also the boost, so the cases get 1 and 2, and the merged one must have 3.
    for (int32_t x : {1, 2}) std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {x, 0}))->BoostItems(x);
    auto merged = std::dynamic_pointer_cast<CaseGridItem>(Board.TryMergeItemsAt({1, 0}, {2, 0}));
    REQUIRE(merged);
    CHECK(merged->BoostedExtraItems() == 3);
}

TEST_CASE_FIXTURE(BoardRules, "an unknown item in a case's outputs is named once and never blocks the case") {
    SmallCatalogue catalogue;
    catalogue.CaseItemConfigurations.front().CaseSpawnData = {{7777, 90}, {1401, 10}};
    LogCatcher log;
    Items.Init(catalogue);
    auto closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {0, 0}));
    closet->BoostItems(20);
    // 30 regular items and 20 boosts are 50 pops. All give 1401, although the unknown item has
    // nine times its weight.
    for (int i = 0; i < 50; ++i) CHECK(closet->PopRandomItemToSpawn() == 1401);
    CHECK(log.Lines().size() == 1);
}

TEST_CASE_FIXTURE(CaseRules, "easier episodes change a case, but never to an empty round") {
    Difficulty = {0.5f, 0.01f};
    CHECK(Closet->ChargeInSeconds() == 300);
    Empty(*Closet);
    Wait(300);
    // 20 items times 0.01 is 0.2, which is raised to 1. A round of none would leave the player
    // with nothing to tap after the wait.
    CHECK(Closet->AvailableSpawnCount() == 1);
}

TEST_CASE_FIXTURE(CaseRules, "a lesson holds a case to one collection until it is over") {
    MainCollection = ItemCollectionType::Pants;
    Closet->ResetAvailableItems(false);
    CHECK(Closet->IsInLockedProgression());
    // The whole round of 30 turns into pants, not just the usual 9.
    CHECK(Amounts(Closet->GetItemSaveData()) == std::map<int32_t, int32_t>{{1501, 30}});
    MainCollection = {};
    OnVerifyCaseLockedProgression();
    CHECK(!Closet->IsInLockedProgression());
    CHECK(Amounts(Closet->GetItemSaveData()).size() == 2);
}

TEST_CASE_FIXTURE(CaseRules, "gift packs and goody bags are full from the start and survive a save") {
    auto pack = std::dynamic_pointer_cast<SpawningGridItem>(Put(1901, {1, 0}));
    CHECK(!pack->Available());
    CHECK(Amounts(pack->GetItemSaveData()) == std::map<int32_t, int32_t>{{1401, 2}, {1701, 2}});
    pack->PopRandomItemToSpawn();
    auto saved = pack->GetItemSaveData();
    // The saved item returns to its own cell, so that cell has to be free before loading.
    Board.RemoveItemFrom({1, 0}, true);
    Board.LoadItem(saved);
    CHECK(Amounts(Board.GetItemAt({1, 0})->GetItemSaveData()) == Amounts(saved));

    for (size_t offered : {5u, 2u, 0u}) {
        CAPTURE(offered);
        LogCatcher log;
        // The offer must be set before Put, because the bag is filled when it is made.
        Offer.assign(offered, Items.GetItem(1402));
        auto bag = std::dynamic_pointer_cast<SpawningGridItem>(Put(2001, Board.GetEmptyCells().front()));
        // An offer of 2 items still fills all 3 places, so an item can come up more than once. An
        // empty offer gives an empty bag and one line in the log.
        CHECK(bag->AvailableSpawnCount() == (offered ? 3 : 0));
        CHECK(log.Lines().size() == (offered ? 0 : 1));
    }
}
