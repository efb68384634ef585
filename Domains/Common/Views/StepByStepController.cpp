/*
 * Counts through the steps of a dialog and tells its listeners about each change, the end and a
 * skip. InitializeWithSteps comes first, then FirstStep reports step 0, and taps lead on through
 * NextStep.
 */
#include "Domains/Data/Widgets/StepByStepController.h"

void StepByStepController::Start() {
    Listen(skipButton->Clicked, &StepByStepController::SkipDialog);
    Listen(nextButton->Clicked, &StepByStepController::NextStep);
    if (tapToContinueButton) Listen(tapToContinueButton->Clicked, &StepByStepController::NextStep);
}

void StepByStepController::InitializeWithSteps(int steps) {
    _totalSteps = steps;
    _currentStep = 0;
    UpdateUI();
}

void StepByStepController::UpdateUI() {
    skipButton->SetActive(_currentStep < _totalSteps - 1);
    nextButton->SetActive(_currentStep < _totalSteps);
    if (tapToContinueButton) tapToContinueButton->SetActive(_currentStep < _totalSteps);
}

void StepByStepController::FirstStep() {
    if (_currentStep > 0) return;
    UpdateUI();
    // NextStep counts up before it reports, so step 0 is reported only here.
    OnStepChanged(_currentStep);
}

void StepByStepController::NextStep() {
    if (_currentStep >= _totalSteps) return;
    if (++_currentStep < _totalSteps) OnStepChanged(_currentStep);
    else OnDialogComplete();
    // Comes after the calls, so that the buttons fit the step even if a listener changed it.
    UpdateUI();
}

void StepByStepController::AutoProgressBy(int steps, bool oneByOne) {
    if (steps < 1) return;
    // Reports only the last step: from step 1 of 6, a jump by 3 sets 3, and a single NextStep
    // reports 4.
    if (!oneByOne) _currentStep += std::exchange(steps, 1) - 1;
    while (steps-- > 0) NextStep();
}

void StepByStepController::CompleteDialog() {
    OnDialogComplete();
    UpdateUI();
}

void StepByStepController::SkipDialog() {
    _currentStep = _totalSteps;
    OnStepSkipped();
    OnDialogComplete();
    UpdateUI();
}

COMPONENT(StepByStepController)
