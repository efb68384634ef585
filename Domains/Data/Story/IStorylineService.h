#pragma once
#include "Domains/Data/Story/Configs/StorylineConfiguration.h"

// Called when a story has ended, unless Waiting has been destroyed by then.
struct StoryEnd {
    Ref<Owner> Waiting;
    std::function<void()> GoOn;
};

// Features call this at moments when a story may begin. If it returns false there is none, and they go on at once.
class IStorylineService {
public:
    virtual ~IStorylineService() = default;
    // The value is the id of the sketch, outfit, sketchbook or episode.
    virtual bool TryHandleStorylineWithTrigger(StoryTriggerType trigger, std::optional<int32_t> value = {},
                                               StoryEnd end = {}) = 0;
};
