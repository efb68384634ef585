#include "Domains/Story/ClosedStoryline.h"

void AddStory(Services& services) { services.Add<ClosedStoryline, IStorylineService>(); }
