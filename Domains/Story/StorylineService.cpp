#include "Domains/Story/StorylineService.h"
#include "Domains/Data/Story/StoryDialogPopupData.h"
#include "engine/core/Log.h"

void StorylineService::TakeConfiguration(StorylineConfiguration configuration, const IRemoteConfiguration*) {
    _storylineDataProvider->LoadConfiguration(std::move(configuration));
}

// ---- which story

bool StorylineService::IsMoment(const StoryTriggerConfig& trigger) const {
    int32_t value = trigger.TriggerValue;
    auto* book = _sketchBookDataProvider->CurrentSketchBookStatusData();
    if (_playerBehavior->History().DidVisitStory(trigger.StoryId)) return false;
    switch (trigger.TriggerType) {
    case StoryTriggerType::EpisodeStarted: return _tasksDataProvider->CurrentEpisodeId() == value;
    case StoryTriggerType::SketchBookSketchDesigned:
        return _sketchBookDataProvider->GetSketchOutfitDesignStatusForSketch(value) ==
               SketchBookOutfitDesignItemStatus::Complete;
    case StoryTriggerType::SketchBookOutfitCompleted: return _sketchBookDataProvider->DidFinishOutfit(value);
    case StoryTriggerType::SketchBookCompleted: return _sketchBookDataProvider->IsSketchbookFinished(value);
    case StoryTriggerType::SketchBookStarted:
        return _sketchBookDataProvider->CurrentSketchBookID() == value && !(book && book->FinishedIntro) &&
               !_sketchBookDataProvider->IsSketchbookFinished(value);
    }
    return false;
}

bool StorylineService::TryHandleStorylineWithTrigger(StoryTriggerType type, std::optional<int32_t> value,
                                                     StoryEnd end) {
    for (auto& trigger : _storylineDataProvider->GetStoryTriggersFromEpisode(_tasksDataProvider->CurrentEpisodeId())) {
        if (trigger.TriggerType != type || trigger.TriggerValue != value || !IsMoment(trigger)) continue;
        if (_storylineDataProvider->GetDialogueConfigForStory(trigger.StoryId).empty()) continue;
        Await(trigger, std::move(end));
        return true;
    }
    return false;
}

void StorylineService::TryHandleAppLaunch() {
    for (auto& trigger : _storylineDataProvider->GetStoryTriggersFromEpisode(_tasksDataProvider->CurrentEpisodeId()))
        if (trigger.TriggerType != StoryTriggerType::SketchBookStarted && // the book asks for it when it opens
            TryHandleStorylineWithTrigger(trigger.TriggerType, trigger.TriggerValue, {}))
            return;
}

// ---- when it is told

void StorylineService::Await(const StoryTriggerConfig& trigger, StoryEnd end) {
    auto sameStory = [&](auto& story) { return story.Trigger.StoryId == trigger.StoryId; };
    auto story = std::ranges::find_if(_stories, sameStory);
    if (story == _stories.end()) story = _stories.insert(story, Story{trigger});
    if (end.Waiting) story->Ends.push_back(std::move(end));
}

bool StorylineService::IsItsTurn(const Story& story) {
    bool ofTheBook = story.Trigger.TriggerType != StoryTriggerType::EpisodeStarted;
    return _moment->Take(Interruption::Follows, ofTheBook ? std::optional(PopupType::SketchBook) : std::nullopt);
}

void StorylineService::Tick(float) {
    if (!_stories.empty() && _stories.front().Told) {
        // The popup was closed before its end.
        if (!_popupManager->IsPresentingPopupOfType(PopupType::StoryDialog)) End(_stories.front().Trigger.StoryId);
        return;
    }
    // The open sketchbook waits for its own story. That story comes before one that waits until the book is closed.
    auto next = std::ranges::find_if(_stories, [this](auto& story) { return IsItsTurn(story); });
    if (next == _stories.end()) return LogWaiting();
    std::rotate(_stories.begin(), next, next + 1);
    Tell(_stories.front());
}

void StorylineService::LogWaiting() {
    for (auto& story : _stories)
        if (!std::exchange(story.IsWaitLogged, true))
            LogInfo(Format("story %d can't be triggered yet: a popup, a lesson or a finger is in the way",
                           int(story.Trigger.StoryId)),
                    "StorylineService");
}

void StorylineService::Tell(Story& story) {
    story.Told = true;
    int32_t id = story.Trigger.StoryId;
    LogInfo("story " + std::to_string(id) + " begins", "StorylineService");
    auto data = std::make_shared<StoryDialogPopupData>(_storylineDataProvider->GetDialogueConfigForStory(id),
                                                       [this, id] { End(id); });
    _popupManager->PresentAbove(PopupType::StoryDialog, data);
}

void StorylineService::End(int32_t storyId) {
    if (_stories.empty() || _stories.front().Trigger.StoryId != storyId) return; // has already ended
    auto ends = std::move(_stories.front().Ends);
    _stories.pop_front(); // first, because an end may begin the next story
    for (auto& end : ends)
        if (end.Waiting) Guarded("the end of a story", end.GoOn);
}
