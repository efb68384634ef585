#pragma once
#include "platform/appstore/IAppStore.h"

// A desktop has no shop that could be asked: what is installed is the newest, and stars stay with us.
class NoAppStore : public Service, public IAppStore {
public:
    Task<Update> FindUpdate() override { co_return Update(); }
    Task<> InstallUpdate() override { co_return; }
    Task<> AskForReview() override { co_await NextFrame(); }
};
