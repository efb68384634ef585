/*
 * Tests the widgets as players meet them: dialogue steps, animated text, labels that mirror each
 * other, switches, hints, bars, bumps, lifted objects and paths. Each test writes small templates
 * into its own content, creates the objects and advances the frames with Pass(). Text tests that
 * look at single letters call LoadLetters() before TestContent takes the place of the real folder.
 */
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/CanvasSettingsUI.h"
#include "Domains/Data/Widgets/LeanAnimations.h"
#include "Domains/Data/Widgets/MoveAlongPath.h"
#include "Domains/Data/Widgets/SliderWithParticles.h"
#include "Domains/Data/Widgets/StepByStepController.h"
#include "Domains/Data/Widgets/TMPTextChangeManager.h"
#include "Domains/Data/Widgets/TMPTextParent.h"
#include "Domains/Data/Widgets/TypeWriter.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Tests/Helpers.h"
#include "engine/scene/Widgets/Toggle.h"

// Reads the fonts before a test replaces the content folder.
static void LoadLetters() { LayText(*FindTextStyle("ink"), "a", {}); }
// Rounded, so that 0.7 seconds are 42 frames and not 41.
static void Pass(float seconds) { RunFrames(int(std::lround(seconds * 60))); }

TEST_CASE("the steps of a dialogue: next, skip, and which buttons are visible") {
    TestContent content;
    content.Template("talk", R"(<object name="talk"> <StepByStepController tapToContinueButton=""/>
        <object name="skipButton"><Button/></object> <object name="nextButton"><Button/></object>
    </object>)");
    auto talk = Instantiate<StepByStepController>("talk");
    auto skip = talk->GetObject().Find<Button>("skipButton"), next = talk->GetObject().Find<Button>("nextButton");
    // Collects the events as letters, so one comparison covers their order and their number.
    std::string log;
    Owner ear;
    ear.Listen(talk->OnStepChanged, [&](int step) { log += std::to_string(step); });
    ear.Listen(talk->OnStepSkipped, [&] { log += "s"; });
    ear.Listen(talk->OnDialogComplete, [&] { log += "c"; });
    RunFrames(1);
    auto buttons = [&] { return std::pair(skip->GetObject().Active(), next->GetObject().Active()); };

    talk->InitializeWithSteps(3);
    talk->FirstStep();
    next->Click();
    // In the middle of the dialogue both buttons are visible. On the last step only the next
    // button remains, as there is nothing left to skip.
    CHECK(buttons() == std::pair(true, true));
    next->Click();
    CHECK(buttons() == std::pair(false, true));
    next->Click();
    // One click more than there are steps. The dialogue must not report its end twice.
    next->Click();
    CHECK(log == "012c");
    CHECK(buttons() == std::pair(false, false));

    log.clear();
    talk->InitializeWithSteps(4);
    // Two steps at once announce only step 2, without step 1. One more reaches step 3, the last of
    // four.
    talk->AutoProgressBy(2, false);
    talk->AutoProgressBy(1, true);
    skip->Click();
    next->Click();
    // The two clicks together report one skip and one end.
    CHECK(log == "23sc");
}

TEST_CASE("letters appear one after the other; blanks take no time") {
    LoadLetters();
    TestContent content;
    content.Template("title", "<object><Label text='A B'/><TMPTextParent/></object>");
    auto title = Instantiate<TMPTextParent>("title");
    auto label = title->GetObject().Get<Label>();
    bool done = false;
    // Letters start 0.1 seconds apart, and each one's punch lasts 0.3 seconds.
    title->PlayLetterByLetterPunchScale(0.3f, 0.1f, [&] { done = true; });
    Pass(0.05f);
    CHECK(label->Letters()[0].Alpha == 1);
    CHECK(label->Letters()[2].Alpha == 0);
    // Now 0.15 seconds have passed. B is visible already; if the blank took its turn, B would come
    // only after 0.2 seconds.
    Pass(0.1f);
    CHECK(label->Letters()[2].Alpha == 1);
    CHECK(!done);
    Pass(0.1f);
    // The callback comes after the last letter's turn, at 0.25 seconds, while its punch is still
    // going on. The scale settles later.
    CHECK(done);
    Pass(1);
    CHECK(label->Letters()[2].Scale == doctest::Approx(1));
}

TEST_CASE("a typed message takes its time, or ends at once") {
    LoadLetters();
    TestContent content;
    content.Template("letter", "<object><Label/><TypeWriter message='D\u00E9j\u00E0 vu'/></object>");
    auto writer = Instantiate<TypeWriter>("letter");
    auto label = writer->GetObject().Get<Label>();
    // Counts the letters that are fully visible. The blank is one of them, so the whole message
    // has 7.
    auto shown = [&] { return std::ranges::count(label->Letters(), 1.f, &CharFx::Alpha); };
    int ended = 0;
    writer->StartAnimatingText("D\u00E9j\u00E0 vu", [&] { ended++; }, 0.1f);
    Pass(0.25f);
    // At 0.1 seconds each, letters start at 0, 0.1 and 0.2. Accented letters count once, although
    // they take two bytes.
    CHECK(shown() == 3);
    // Shows the rest immediately and still calls the callback, exactly once.
    writer->Finish();
    CHECK(shown() == 7);
    CHECK(ended == 1);
    // Without arguments the message from the template is typed, at the widget's own pace: longer
    // than one second, shorter than three.
    writer->SetText();
    Pass(1);
    CHECK(writer->IsActive());
    Pass(2);
    CHECK(shown() == 7);
}

TEST_CASE("a text is the same everywhere, even in labels that are added later") {
    LoadLetters();
    TestContent content;
    Services services;
    services.Add<TMPTextChangeManager>();
    services.Start();
    content.Template("source", "<object><Label text='01:00'/><TMPTextChangeNotifier/></object>");
    content.Template("copy", "<object><Label/><TMPTextChangeObserver/></object>");
    auto early = Instantiate<Label>("copy"), source = Instantiate<Label>("source");
    RunFrames(1);
    // Created after the text was passed on, so it must fetch the present text by itself.
    auto late = Instantiate<Label>("copy");
    CHECK(early->Text() + late->Text() == "01:0001:00");
    // The next change must cope with an observer that is gone.
    Destroy(early);
    source->SetText("00:59");
    RunFrames(1);
    CHECK(late->Text() == "00:59");
}

TEST_CASE("a switch with its own pictures slides its handle over and back") {
    TestContent content;
    content.Template("switch", R"(<object size="4 2"><SwitchToggle on="true"/>
        <object name="background"><Image/></object> <object name="handle" pos="-1 0.5"/></object>)");
    auto toggle = Instantiate<Toggle>("switch");
    auto handle = toggle->GetObject().Find("handle");
    // The switch starts as on, so the handle is already at the mirrored place, without sliding and
    // before any frame. Only x changes sides; y stays at 0.5.
    CHECK(handle->Position() == Vec2{1, 0.5f});
    RunFrames(1);
    // The middle of the switch, away from the handle: the whole area reacts.
    Pointer::Tap(Vec2{});
    Pass(0.3f);
    CHECK(!toggle->On());
    CHECK(handle->Position() == Vec2{-1, 0.5f});
}

TEST_CASE("short messages rise and fade; a fourth at the same time is dropped") {
    TestContent content;
    content.Template("widgets/hint", "<object><Label/><TextHintItem/></object>");
    content.Template("hints", "<object size='1000 10'><TextHintParent/></object>");
    auto hints = Instantiate("hints");
    RunFrames(1);
    // The template is cut off on purpose, so that making these hints fails.
    content.Template("widgets/picture-hint", "<object><Image>");
    for (int broken = 0; broken < 3; ++broken) // hints that fail must not count as shown
        UiEventsObserver::FireEvent<UIEvents::UiShowGraphicHint>(UiVisualHintEventData{"item_1", {}});
    // The second "a" joins the first, "b" and "c" fill the three places and "d" is dropped.
    for (const char* text : {"a", "a", "b", "c", "d"})
        UiEventsObserver::FireEvent<UIEvents::UiShowTextHint>(UiHintEventData{text, {2, 3}});
    CHECK(hints->Children().size() == 3);
    Pass(1.04f); // one second, plus the time to read its letter
    // The hint has risen by half a unit from y = 3 and is almost transparent. A moment later it is
    // removed.
    CHECK(hints->Children()[0]->WorldPosition().Y == doctest::Approx(3.5f).epsilon(0.01));
    CHECK(hints->Children()[0]->Alpha() < 0.1f);
    Pass(0.1f);
    CHECK(hints->Children().empty());
    // Six taps 0.7 seconds apart last far longer than one hint. Each repetition must renew the
    // visible one instead of adding another or letting it fade.
    for (int tap = 0; tap < 6; ++tap) { // the message stays readable, even if the player keeps tapping
        UiEventsObserver::FireEvent<UIEvents::UiShowTextHint>(UiHintEventData{"e", {2, 3}});
        REQUIRE(hints->Children().size() == 1);
        CHECK(hints->Children()[0]->Alpha() == 1);
        Pass(0.7f);
    }
}

TEST_CASE("bars glide to their value after SetupFill()") {
    TestContent content;
    content.Template("bar", "<object><Bar/><SliderWithParticles progressSmoothness='2'/></object>");
    auto slider = Instantiate<SliderWithParticles>("bar");
    auto bar = slider->GetObject().Get<Bar>();
    // Ignored, because SetupFill() has not been called yet.
    slider->SetTargetFill(1);
    Pass(0.5f);
    CHECK(bar->Fill() == 0);
    slider->SetupFill(0.2f);
    slider->SetTargetFill(1);
    Pass(0.2f);
    // The bar moves by 2 per second: 0.2 + 2 * 0.2 = 0.6. It then stops at exactly 1 without
    // overshooting.
    CHECK(bar->Fill() == doctest::Approx(0.6f));
    Pass(1);
    CHECK(bar->Fill() == 1);
}

TEST_CASE("visible objects bump on the beat and keep their size") {
    TestContent content;
    content.Template("motions", "<object><Motions><motion name='bump'><curve set='scale' keys='0:1 0.1:1.5 0.2:1'/>"
                                "</motion></Motions></object>");
    content.Template("tile",
                     "<object scale='2'><BumpAnimator timeToBump='1'/><LeanAnimations/><SimpleUiBumper/></object>");
    auto tile = Instantiate("tile");
    // The beat comes after one second. A tenth later the bump is at its peak, 1.5 times the
    // resting scale of 2.
    Pass(1.1f);
    CHECK(tile->Scale().X > 2.5f);
    tile->Get<LeanAnimations>()->StopAnimation();
    // Stopping in the middle of a bump restores the size at once.
    CHECK(tile->Scale() == Vec2{2, 2});
    // Hidden, shown and hidden again. It ends hidden, so the next beat must leave its size alone.
    for (int i = 0; i < 3; i++) tile->SetActive(i == 1);
    Pass(1);
    CHECK(tile->Scale() == Vec2{2, 2});
}

TEST_CASE("a lifted object returns to its place") {
    TestContent content;
    SetSortLayers({"Default", "Overlay"});
    for (bool own : {true, false}) {
        auto part = Create("part");
        // Must come before the component is added, which remembers the sorting it finds.
        if (own) part->SetSorting(Sort{0, 40});
        auto settings = part->Add<CanvasSettingsUI>();
        settings->Highlight(30, "Default");
        // Within its own layer a highlight never lowers an object: 40 stays 40, while an object
        // without sorting gets 30.
        CHECK((part->Sorting() == Sort{0, own ? 40 : 30, true}));
        settings->Highlight(30, "Overlay");
        // In another layer the old order means nothing, so 30 is used as given.
        CHECK((part->Sorting() == Sort{1, 30, true}));
        settings->StopHighlight();
        // An object that had no sorting of its own must have none again, not a default one.
        CHECK((part->Sorting() == (own ? std::optional(Sort{0, 40}) : std::nullopt)));
    }
}

TEST_CASE("an object moves along a path and back") {
    TestContent content;
    auto bee = Create("bee");
    std::vector<Vec2> points{{0, 0}, {1, 0}, {2, 0}, {4, 0}};
    MoveAlongPath::Animate(bee, points, 3, Ease::Linear);
    // The first point is left out, so the movement begins at the second.
    CHECK(bee->WorldPosition() == Vec2{1, 0});
    // From 1 to 4 is a length of 3, which takes one second at speed 3. Halfway is 2.5.
    Pass(0.5f);
    CHECK(bee->WorldPosition().X == doctest::Approx(2.5f).epsilon(0.05));
    Pass(1);
    CHECK(bee->WorldPosition() == Vec2{4, 0});
    // Backwards the path is 4, 2, 1. The left-out point is still (0, 0), so the movement ends at
    // (1, 0).
    MoveAlongPath::Animate(bee, points, 3, Ease::Linear, {}, true);
    Pass(1.1f);
    CHECK(bee->WorldPosition() == Vec2{1, 0});
}
