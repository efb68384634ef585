#pragma once
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"

// What happens once a story has been told. It is dropped with whoever waits for it.
struct StoryEnd {
    Ref<Owner> Waiting;
    std::function<void()> GoOn;
};

// Whoever comes to a place where a story may begin offers it here, and goes on by itself when the answer is false.
class IStorylineService {
public:
    virtual ~IStorylineService() = default;
    // The value is the sketch, outfit, sketchbook or episode.
    virtual bool TryHandleStorylineWithTrigger(StoryTriggerType trigger, std::optional<int32_t> value = {},
                                               StoryEnd end = {}) = 0;
};
