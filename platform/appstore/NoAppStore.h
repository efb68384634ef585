#pragma once
#include "platform/appstore/IAppStore.h"

// Desktops have no app store that the game could ask, so there are no updates and no reviews.
class NoAppStore : public Service, public IAppStore {
public:
    Task<Update> FindUpdate() override { co_return Update(); }
    Task<> InstallUpdate() override { co_return; }
    Task<> AskForReview() override { co_await NextFrame(); }
};
