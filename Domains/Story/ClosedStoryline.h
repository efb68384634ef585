/*
 * A storyline service without stories: loading and resetting do nothing, and each trigger gets
 * false without its callback being called.
 */
#pragma once
#include "Domains/Data/Story/IStorylineService.h"

// Answers until stories are told.
class ClosedStoryline : public Service, public IStorylineService {
public:
    void LoadTriggerableDialogs() override {}
    bool TryHandleStorylineWithTrigger(StoryTriggerType, std::optional<int32_t>, std::function<void()>) override {
        return false;
    }
    void ResetTriggerableStories() override {}
};
