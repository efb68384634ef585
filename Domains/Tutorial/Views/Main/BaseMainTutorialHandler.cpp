#include "Domains/Tutorial/Views/Main/BaseMainTutorialHandler.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

const FtueOnboardingSetting* BaseMainTutorialHandler::OnBoardingSetting() const {
    return FindBy(_ftueDataProvider->OnboardingSettings(), &FtueOnboardingSetting::EventKey, Key());
}

bool BaseMainTutorialHandler::CanTryToTriggerTutorial(int32_t episode) {
    auto* row = OnBoardingSetting();
    auto isDone = [this](const std::string& key) { return _ftueDataProvider->IsCompletedKey(key); };
    return row && episode == _episode && !_ftueDataProvider->FinishedTutorial() &&
           _ftueDataProvider->IsOnboardingCompleteTillOrder(row->Order) &&
           std::ranges::all_of(row->EventDependencies, isDone);
}
