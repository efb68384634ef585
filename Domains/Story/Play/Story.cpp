#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Story/IStorylineDataProvider.h"
#include "Domains/Data/Story/StoryDialogPopupData.h"
#include "tools/play/Machine.h"

static PlayCommand story("story", "ID: tells that story, whatever its moment", [](PlayCall& call) -> PlayStep {
    auto lines = Inject<IStorylineDataProvider>()->GetDialogueConfigForStory(int32_t(call.Number()));
    if (lines.empty()) throw PlayFault("there is no such story");
    Inject<IPopupManager>()->PresentPopup(PopupType::StoryDialog,
                                          std::make_shared<StoryDialogPopupData>(lines, std::function<void()>()));
    return {};
});

static MachineSkill skipStory(MachineTurn::Popup, [](MachineHand& hand) {
    return hand.TapOn("steps/skipButton") || hand.TapOn("steps/nextButton"); // the shortest ones can't be skipped
});
