#include "Domains/Cloud/FireStoreService.h"

void FireStoreService::Start() { _outbox->Manager.emplace(_account->Session, _version); }

Task<CloudCopy> FireStoreService::LoadUserData() {
    auto load = [](std::shared_ptr<Outbox> outbox) {
        outbox->Forget(); // the waiting state may be older than the cloud's: the caller compares them first
        return outbox->Manager->Load();
    };
    co_return co_await OnWorkers(&_account->Thread, load, _outbox);
}

Task<bool> FireStoreService::DeleteUserData() {
    _outbox->Forget();
    auto remove = [](std::shared_ptr<Outbox> outbox) { return outbox->Manager->DeleteUserData(); };
    co_return co_await OnWorkers(&_account->Thread, remove, _outbox);
}

// ---- saving

void FireStoreService::SaveUserState(const GameState& state) {
    {
        std::lock_guard mine(_outbox->Lock);
        _outbox->Waiting = ToBytes(state);
    }
    if (_applicationLifeCycleService->IsInBackground()) Send(); // there may be no further frame to send it
}

void FireStoreService::Tick(float) {
    if (Clocks::Now(Clock::Real) - _lastSaveTime >= UpdateInterval) Send();
    if (_outbox->AnotherDeviceSaved.exchange(false)) AnotherDeviceSaved();
}

void FireStoreService::Send() {
    {
        std::lock_guard mine(_outbox->Lock);
        if (!_outbox->Waiting) return;
    }
    _lastSaveTime = Clocks::Now(Clock::Real);
    _account->Thread.Add([outbox = _outbox] { Guarded("cloud save", [&] { outbox->SaveWaiting(); }); });
}

void FireStoreService::Outbox::Forget() {
    std::lock_guard mine(Lock);
    Waiting.reset();
}

void FireStoreService::Outbox::SaveWaiting() {
    std::optional<std::string> bytes;
    {
        std::lock_guard mine(Lock);
        bytes = std::exchange(Waiting, {});
    }
    if (!bytes) return;
    auto answer = Manager->SaveState(FromBytes<GameState>(*bytes));
    std::lock_guard mine(Lock);
    if (answer == ICloud::Answer::Failed && !Waiting) Waiting = std::move(bytes);
    if (answer != ICloud::Answer::Conflict) return;
    Waiting.reset();
    AnotherDeviceSaved = true;
}
