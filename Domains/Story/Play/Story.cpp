/*
 * Adds play commands that tell one story or all of them, and a skill with which the machine taps
 * its way through story popups. For all stories, TellFrom and TellAfter take turns: the callback
 * given to the popup starts TellAfter, which waits two seconds and tells the next number.
 */
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Story/IStorylineDataProvider.h"
#include "Domains/Data/Story/StoryDialogPopupData.h"
#include "tools/play/Machine.h"

static PlayCommand story("story", "ID: tells that story at once", [](PlayWords& call) -> PlayStep {
    auto id = int32_t(call.Number());
    auto lines = Inject<IStorylineDataProvider>()->GetDialogueConfigForStory(id);
    // An unknown number is reported here, before a popup without lines could open.
    if (lines.empty()) throw PlayFault(Format("there is no story %d", int(id)));
    Inject<IPopupManager>()->PresentPopup(PopupType::StoryDialog,
                                          std::make_shared<StoryDialogPopupData>(lines, std::function<void()>()));
    return {};
});

static Task<> TellAfter(int32_t id);

static void TellFrom(int32_t id) {
    Inject<IStorylineDataProvider> stories;
    // Ends the chain after the last story. Counting up from 1 to the total requires story numbers
    // without gaps.
    if (id > stories->GetTotalStoryCount()) return;
    auto next = [id] { TellAfter(id).Forget(); };
    Inject<IPopupManager>()->PresentPopup(
        PopupType::StoryDialog, std::make_shared<StoryDialogPopupData>(stories->GetDialogueConfigForStory(id), next));
}

static Task<> TellAfter(int32_t id) {
    co_await RealSeconds(2);
    TellFrom(id + 1);
}

static PlayCommand allStories("stories", "tells all of them, one after the other", [](PlayWords&) -> PlayStep {
    TellFrom(1);
    return {};
});

static MachineSkill skipStory(MachineTurn::Popup, [](MachineHand& hand) {
    return hand.TapOn("steps/skipButton") || hand.TapOn("steps/nextButton"); // very short stories have no "Skip"
});
