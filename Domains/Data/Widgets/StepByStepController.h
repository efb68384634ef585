#pragma once
#include "engine/scene/Button.h"

// Goes through the steps of a dialogue, with "Skip", "Next" or a tap anywhere.
class StepByStepController : public Component {
public:
    Event<> OnDialogComplete;
    Event<int> OnStepChanged; // carries the new step. The first one is 0
    Event<> OnStepSkipped;    // fires before the dialogue completes

    void InitializeWithSteps(int steps);
    void FirstStep();
    void NextStep();
    void AutoProgressBy(int steps, bool oneByOne);
    void CompleteDialog();
    void SkipDialog();
    void UpdateUI();

    void Start() override;
    DESIGN(Component, skipButton, nextButton, tapToContinueButton)

private:
    Ref<Button> skipButton, nextButton, tapToContinueButton; // the last may be null
    int _totalSteps = 0, _currentStep = 0;
};
