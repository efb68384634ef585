#include "Domains/Story/Views/BaseStorylineController.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Sound/MusicManager.h"
#include "engine/draw/Pictures.h"

std::string BaseStorylineController::PlaceOf(const StoryDialogueConfig& line) {
    return "place-" + std::to_string(line.BackgroundId);
}

std::vector<PageId> BaseStorylineController::ReadAhead(const StoryDialogueConfig& line) {
    std::vector<PageId> pages;
    for (auto& name : {PlaceOf(line), StoryPerson::PictureOf(line), StoryPerson::LidsOf(line)})
        if (auto picture = FindPicture(name)) pages.push_back(picture->Page);
    std::ranges::for_each(pages, engine::ReadAhead);
    return pages;
}

void BaseStorylineController::Created() {
    Listen(_stepsController->OnStepChanged, &BaseStorylineController::NextStep);
    Listen(_stepsController->OnDialogComplete, &BaseStorylineController::FinishDialog);
}

void BaseStorylineController::Setup(std::vector<StoryDialogueConfig> chats, std::function<void()> onComplete) {
    _dialogConfigs = std::move(chats);
    _onFinishedDialog = std::move(onComplete);
    Clear();
    _stepsController->InitializeWithSteps(0); // otherwise a tap before the first line would skip it
    _background->TurnInto(PlaceOf(_dialogConfigs.front()));
    SetActive(true);
    MusicManager::PlayClip(_music);
}

void BaseStorylineController::StartDialog() {
    _starting = After(RealSeconds(_dialogStartDelay), [this] {
        _stepsController->InitializeWithSteps(int(_dialogConfigs.size()));
        _stepsController->FirstStep();
    });
}

void BaseStorylineController::NextStep(int step) {
    if (size_t(step) >= _dialogConfigs.size()) return;
    auto& line = _dialogConfigs[size_t(step)];
    LogGameEvent("storyline", {{"story_id", std::to_string(line.StoryId)}, {"text_id", std::to_string(line.TextId)}});
    _background->TurnInto(PlaceOf(line), 0.5f);
    Show(line);
    if (size_t(step) + 1 < _dialogConfigs.size()) ReadAhead(_dialogConfigs[size_t(step) + 1]);
}

void BaseStorylineController::FinishDialog() {
    if (auto finished = std::exchange(_onFinishedDialog, {})) finished();
}

void BaseStorylineController::Unload() {
    _starting.Stop();
    SetActive(false);
    Clear();
    _background->TurnInto("");
}
