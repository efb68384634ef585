/*
 * Tests SetBoolAnimation and OnEnterCallback together, with a clip that returns to the one at rest
 * through an event at its end.
 */
#include "engine/scene/Button.h"
#include "engine/scene/Tests/Helpers.h"

TEST_CASE("an animator counts as moving in every clip except for the one at rest") {
    TestContent content;
    content.Template("book", R"--(<object name="book">
        <Animator autoplay="rest">
            <clip name="rest"/>
            <clip name="turn" length="0.2"> <event at="0.2" call="book.PlayClip(rest)"/> </clip>
        </Animator>
        <SetBoolAnimation state="rest"/> <OnEnterCallback state="rest" onEnter="bell.Click"/>
        <object name="bell"><Button/></object>
    </object>)--");
    auto book = Instantiate<Animator>("book");
    int rests = 1; // the first rest began before the listener was added
    Owner ear;
    // Entering "rest" clicks the bell, so the clicks count how often the animator came to rest.
    ear.Listen(book->GetObject().Find<Button>("bell")->Clicked, [&] { ++rests; });
    CHECK(!book->GetBool("animating"));
    book->PlayClip("turn");
    CHECK(book->GetBool("animating"));
    // These frames have to last longer than the 0.2 seconds of "turn", so that its event plays
    // "rest" again.
    RunFrames(15);
    CHECK(!book->GetBool("animating"));
    CHECK(rests == 2);
}
