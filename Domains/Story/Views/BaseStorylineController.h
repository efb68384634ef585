#pragma once
#include "Domains/Data/Widgets/StepByStepController.h"
#include "Domains/Story/Views/StoryPerson.h"

// Goes through the lines of one run, one at each tap, before the place where they are said.
class BaseStorylineController : public Component {
public:
    void Setup(std::vector<StoryDialogueConfig> chats, std::function<void()> onComplete);
    void StartDialog();
    void Unload(); // lets go of its pictures
    void Created() override;
    DESIGN(Component, _stepsController, _background, _dialogStartDelay, _music)

    static std::string PlaceOf(const StoryDialogueConfig& line);
    static std::vector<PageId> ReadAhead(const StoryDialogueConfig& line); // the pages of its pictures

protected:
    virtual void Show(const StoryDialogueConfig& line) = 0;
    virtual void Clear() = 0; // nothing is said any more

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
