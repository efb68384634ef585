#pragma once
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"

// Whoever comes to a place where a story may begin offers it here, and goes on by itself when the answer is false.
class IStorylineService {
public:
    virtual ~IStorylineService() = default;
    // The value is the sketch, outfit, sketchbook or episode; ended runs when the story has been told.
    virtual bool TryHandleStorylineWithTrigger(StoryTriggerType trigger, std::optional<int32_t> value = {},
                                               std::function<void()> ended = {}) = 0;
};
