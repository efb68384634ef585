#include "Domains/Story/StorylineDataProvider.h"
#include "Domains/Story/StorylineService.h"

void AddStory(Services& services) {
    services.Add<StorylineDataProvider, IStorylineDataProvider>();
    services.Add<StorylineService, IStorylineService, IRemoteConfigLoader, IAppLaunchHandler>();
}
