/*
 * Checks what item cells show after Setup and after clicks. Each test registers a small template,
 * creates a cell from it and looks at which child objects are active. The first covers the amount
 * label, the second how choosing, locking and the info button affect each other.
 */
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/scene/Tests/Helpers.h"

TEST_CASE("cells show amounts from 1 or from 2 on") {
    TestContent content;
    content.Template("cell", R"(<object> <ItemDisplayUI countSign="x"/>
        <object name="icon"><Image picture=""/></object> <object name="text"><Label/></object> </object>)");
    auto cell = Instantiate<ItemDisplayUI>("cell");
    // A dash stands for a hidden label, so the tables can tell hidden from empty text. The lambda
    // holds cell by reference and therefore also reads the second cell made below.
    auto shown = [&] { return cell->Text()->GetObject().Active() ? cell->Text()->Text() : "-"; };
    std::pair<ItemRewardData, const char*> cases[] = {
        {{78, 0}, "-"}, {{78, 1}, "x1"}, {{78, 2000}, "x2K"}, {{SpecialItemIds::CoinsItemID, 250, true}, "250"}};
    for (auto& [reward, text] : cases) {
        cell->Setup(reward);
        CHECK(shown() == text);
    }
    content.Template("single", R"(<object> <ItemDisplayUI hideRankWhenOne="true"/>
        <object name="icon"><Image picture=""/></object> <object name="text"><Label/></object> </object>)");
    cell = Instantiate<ItemDisplayUI>("single");
    cell->Setup(1);
    CHECK(shown() == "-");
    cell->Setup(2);
    CHECK(shown() == "2");
}

TEST_CASE("a chosen cell hides its info button, and the cells that weren't chosen are locked") {
    TestContent content;
    content.Template("choice", R"(<object> <SelectableItemDisplayWithInfoUI selectables=""/> <Button/>
        <object name="icon"><Image picture=""/></object> <object name="text"><Label/></object>
        <object name="infoButton"><Button/></object> <object name="lockUi"/> </object>)");
    auto choice = Instantiate<SelectableItemDisplayWithInfoUI>("choice");
    auto& object = choice->GetObject();
    auto active = [&](const char* name) { return object.Find(name)->Active(); };
    int told = 0;
    choice->Setup({78, 2}, true, nullptr, {}, [&] { ++told; });
    CHECK(active("infoButton"));
    object.Get<Button>()->Click();
    CHECK((told == 1 && choice->IsSelected() && !active("infoButton")));
    choice->LockSelection();
    // The lock is shown on cells that were not chosen; this one was, so locking leaves it as it
    // is.
    CHECK(!active("lockUi"));
    object.Get<Button>()->Click();
    CHECK(choice->IsSelected());
    choice->UnlockSelection();
    object.Get<Button>()->Click();
    choice->LockSelection();
    // The callback also runs when a choice is taken back: one call for choosing, none for the
    // click while locked, one for the click after unlocking.
    CHECK((told == 2 && active("lockUi") && active("infoButton")));
}
