/*
 * Checks that the pictures on the board keep up with the rules behind them. A test puts things on
 * the board, opens the scene, and then changes the board through the rules, through touches on the
 * view, or both. Animations advance only when a test runs frames or waits, so a test can interrupt
 * a flight or a drag halfway. Things have to be put down before the scene opens; the later ones
 * arrive through calls that also involve the view.
 */
#include "Domains/Data/Support/SettingsEvent.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "Domains/GameBoard/Tests/SeenBoard.h"
#include "Domains/Items/Views/CaseTimer.h"

// The closet is a case: the countdown test casts it to CaseGridItem.
static constexpr int32_t shirt = 1401, pants = 1501, closet = 1304;

TEST_CASE_FIXTURE(SeenBoard, "the frame after a touch shows the thing changed, and it follows the finger") {
    Put(shirt, {2, 2});
    Open();
    auto view = ViewAt({2, 2});
    auto body = view->GetObject().Find("body");
    // The finger's goal is one unit to the right of where the thing rests.
    Vec2 at = view->CurrentWorldPosition(), finger = at + Vec2{1, 0};
    Board.SelectItem(Int2{2, 2}, false);
    View->OnItemClick(at);
    RunFrames(1);
    CHECK(body->Scale().X > 1.01f);
    View->OnDrag(at + Vec2{0.05f, 0});
    // A drag of 0.05 units must not move the picture at all, hence the exact comparison.
    CHECK(view->CurrentWorldPosition() == at); // fingers always move a little
    View->OnDrag(finger);
    // The first real drag already covers more than 0.3 of the one unit, without another frame. The
    // rest of the way may take the ten frames below.
    CHECK(view->CurrentWorldPosition().X > at.X + 0.3f);
    for (int frame = 0; frame < 10; ++frame) {
        RunFrames(1);
        View->OnDrag(finger);
    }
    CHECK(Length(view->CurrentWorldPosition() - finger) < 0.05f);
}

TEST_CASE_FIXTURE(SeenBoard, "whatever happens on the board, each thing has exactly one picture") {
    for (int32_t x = 0; x < 6; ++x) Put(x % 2 ? shirt : pants, {x, 0});
    Put(closet, {6, 7});
    Open();
    // The fixed seed repeats the same 3000 steps on each run, so a failure can be reproduced.
    Random random(7);
    auto any = [&] { return Int2{random.Next(7), random.Next(8)}; };
    for (int step = 0; step < 3000; ++step) {
        Int2 from = any(), to = any();
        auto item = Board.GetItemAt(from);
        // Six of the eight rolls have an action of their own. The other two, a quarter of the
        // steps, move or swap things. The cells are random too, so many calls hit empty or
        // occupied cells, and "item" may be null.
        switch (random.Next(8)) {
        case 0: Board.AddItemAt(from, Items.GetItem(random.Next(2) ? shirt : pants), false); break;
        case 1: Board.SpawnItemAt(from, to, Items.GetItem(shirt), false, false); break;
        case 2: Board.TryMergeItemsAt(from, to); break;
        case 3: Board.TryUpMergeItem(item); break;
        case 4: Board.SelectItem(from, random.Next(2)); break;
        case 5:
            if (item && item->Id() != closet) Board.RemoveItemFrom(from, false);
            break;
        default:
            if (!item) break;
            if (Board.IsFreeSpace(to)) Board.MoveItemTo(item, to, false);
            else if (from != to && !Board.IsGridFull()) Board.SwapItems(from, to);
        }
        // About a third of the steps let up to 11 frames pass. The others follow at once, so new
        // changes land on animations that are still running.
        if (random.Next(3) == 0) RunFrames(random.Next(12));
        // Checks at steps 0, 500 and so on up to 2500, which narrows down where a picture went
        // wrong.
        if (step % 500 == 0) CheckPictures();
    }
    CheckPictures();
    CHECK(Log.Count("error") == 0);
}

TEST_CASE_FIXTURE(SeenBoard, "a thing that is pushed aside while it still flies takes touches afterwards") {
    Put(closet, {1, 1});
    Put(pants, {4, 4});
    Open();
    Board.SpawnItemAt({2, 2}, {1, 1}, Items.GetItem(shirt), false, false);
    // Three frames are too few for the shirt to land, so the swap catches it in flight.
    RunFrames(3);
    Board.SwapItems({4, 4}, {2, 2});
    CheckPictures();
}

TEST_CASE_FIXTURE(SeenBoard, "however a drag ends, the thing rests again as it was") {
    Put(closet, {1, 1});
    Put(pants, {4, 4});
    Open();
    auto view = ViewAt({1, 1});
    auto &thing = view->GetObject(), &badges = *thing.Find("badges");
    auto body = thing.Find("body");
    Vec2 at = view->CurrentWorldPosition();
    // The order at rest is read before the touch, because dragging raises it.
    int32_t rests = thing.Sorting()->Order;
    Board.SelectItem(Int2{1, 1}, false);
    View->OnItemClick(at);
    // Seven frames with 0.2 units each take the thing 1.4 units to the right. The movement between
    // frames is what tilts the body.
    for (int frame = 1; frame < 8; ++frame) {
        View->OnDrag(at + Vec2{0.2f * float(frame), 0});
        RunFrames(1);
    }
    CHECK(body->Rotation() != 0);
    CHECK(thing.Sorting()->Order > rests);
    // The badges have to rise together with the thing, or its own body would cover them.
    CHECK(badges.Sorting()->Order > thing.Sorting()->Order);
    // The test starts anew for each subcase, so each ending begins with the same tilted, raised
    // thing.
    SUBCASE("put back") { Board.ResetItemCoordinates(view->GridItem()); }
    SUBCASE("moved") { Board.MoveItemTo(view->GridItem(), {3, 3}, false); }
    SUBCASE("swapped") { Board.SwapItems({1, 1}, {4, 4}); }
    SUBCASE("swapped, held still right over the other one") {
        for (int frame = 0; frame < 60; ++frame) {
            View->OnDrag(View->GetAdjustedWorldPosition({4, 4}));
            RunFrames(1);
        }
        Board.SwapItems({1, 1}, {4, 4});
    }
    CheckPictures();
    CHECK(body->Rotation() == 0);
    // Both lengths are at least zero, so a sum near zero means that position and scale are both
    // back at rest.
    CHECK(Length(body->Position()) + Length(body->Scale() - Vec2{1, 1}) < 0.001f);
    CHECK(thing.Sorting()->Order == rests);
}

TEST_CASE_FIXTURE(SeenBoard, "a thing that flies out of a case takes no touch before it has landed") {
    Put(closet, {0, 0});
    Open();
    Board.SpawnItemAt({5, 5}, {0, 0}, Items.GetItem(shirt), false, false);
    auto item = Board.GetItemAt({5, 5});
    CHECK(!item->Interactable);
    Wait(0.2f);
    CHECK(!item->Interactable);
    SUBCASE("it lands") { CheckPictures(); }
    // The item outlives its picture. If the flight ended without giving the touches back, the item
    // would stay locked when the board opens again.
    SUBCASE("the player leaves the board meanwhile") {
        World::DestroyAll();
        CHECK(item->Interactable);
    }
}

TEST_CASE_FIXTURE(SeenBoard, "a tidy-up reports its end once, even if a picture is missing") {
    Put(shirt, {0, 0});
    Put(pants, {1, 0});
    Open();
    // A counter instead of a flag, so that a second report fails the test as well as a missing
    // one.
    int ends = 0;
    ::GridLayout layout{{{3, 3}, Board.GetItemAt({0, 0})}, {{4, 3}, Board.GetItemAt({1, 0})}};
    SUBCASE("all there") {}
    // The layout still names the thing without a picture, so the end must not depend on that
    // picture arriving.
    SUBCASE("one missing") { Destroy(ViewAt({1, 0})); }
    View->ReorganizeGrid(layout, [&] { ++ends; });
    Wait(2);
    CHECK(ends == 1);
}

TEST_CASE_FIXTURE(SeenBoard, "a clock that gets another case forgets the old countdown") {
    Put(closet, {1, 1});
    auto other = std::dynamic_pointer_cast<CaseGridItem>(Put(closet, {3, 3}));
    Open();
    auto clock = ViewAt({1, 1})->GetObject().Find<CaseTimer>("timerIcon");
    bool ended = false; // true: the popup would close
    clock->OverrideTimeLeft(1, 0, [&] { ended = true; });
    // The clock changes its case before the countdown has run out. The wait afterwards is longer
    // than the countdown, so a leftover callback would show.
    clock->SetupItem(other);
    Wait(2);
    CHECK(!ended);
}

TEST_CASE_FIXTURE(SeenBoard, "opening cells while others still open") {
    Open();
    auto paper = Screen->All<GridRevealer>().front();
    CHECK(paper->RevealCells({{0, 0}, {9, 9}}, true));
    Wait(0.1f);
    CHECK(paper->RevealCells({{1, 0}}, true));
    // One cell is already open and the other lies outside, so nothing new opens and the result is
    // false. The first call returned true although {9, 9} came along, because {0, 0} was new.
    CHECK(!paper->RevealCells({{0, 0}, {-1, 0}}, false));
    CHECK(paper->IsCellRevealed(0, 0));
    CHECK(paper->IsCellRevealed(1, 0));
    CHECK(!paper->IsCellRevealed(2, 0));
    paper->ResetGrid();
    CHECK(!paper->IsCellRevealed(1, 0));
}

TEST_CASE_FIXTURE(SeenBoard, "idle hints offer the best pair twice, then the next, and nothing that a task needs") {
    for (auto [id, cell] : {std::pair(shirt, Int2{0, 0}),
                            {shirt, {5, 0}},
                            {1403, {2, 2}},
                            {1403, {2, 5}},
                            {1502, {6, 0}},
                            {1502, {6, 6}}})
        Put(id, cell);
    Around.Needed = {1502};
    Open();
    // Runs the given time at 60 frames per second and collects the ids of all things whose body
    // left its resting position at least once.
    auto leaning = [&](float seconds) {
        std::set<int32_t> ids;
        for (int frame = 0; frame < int(seconds * 60); ++frame) {
            RunFrames(1);
            for (auto& view : View->AllViews())
                if (view->GetObject().Find("body")->Position() != Vec2{}) ids.insert(view->ConfigData().ID);
        }
        return ids;
    };
    // This is 250 frames. The windows below follow without a gap, so changing this length shifts
    // all of them against the hints.
    CHECK(leaning(4.18f).empty()); // the first idle event, and a moment in which a lesson's hand could appear
    for (auto& expected : {std::set{1403}, {1403}, {shirt}, {shirt}, {}}) CHECK(leaning(4) == expected);
    // Switching the hints on again also starts the offers anew: 1403 comes first, although its two
    // turns were used up above.
    for (bool on : {false, true}) { // the switch works while the board is open
        SettingsObserver::FireEvent<SettingsEvent::HintsToggle>(on);
        CHECK(leaning(4) == (on ? std::set{1403} : std::set<int32_t>()));
    }
    // The hold lasts as long as this variable, so it has to stay in scope during the check.
    auto hand = TutorialFlags::OtherCalls.Hold(); // while a lesson's hand is shown, nothing else calls
    CHECK(leaning(4).empty());
}
