#pragma once
#include "Domains/Data/Widgets/StepByStepController.h"
#include "Domains/Story/Views/StoryPerson.h"

// Shows successive lines of the same kind, one at each tap, in front of the place where they are said.
class BaseStorylineController : public Component {
public:
    void Setup(std::vector<StoryDialogueConfig> chats, std::function<void()> onComplete);
    void StartDialog();
    void Unload(); // releases its pictures
    void Created() override;
    DESIGN(Component, _stepsController, _background, _dialogStartDelay, _music)

    static std::string PlaceOf(const StoryDialogueConfig& line);
    static std::vector<PageId> ReadAhead(const StoryDialogueConfig& line); // returns the pages with the line's pictures

protected:
    virtual void Show(const StoryDialogueConfig& line) = 0;
    virtual void Clear() = 0; // removes all people and words

private:
    void NextStep(int step);
    void FinishDialog();

    Ref<StepByStepController> _stepsController;
    Ref<SoftImage> _background;
    float _dialogStartDelay = 0.25f; // seconds before the first line
    std::string _music;
    std::vector<StoryDialogueConfig> _dialogConfigs;
    std::function<void()> _onFinishedDialog;
    Running _starting;
};
