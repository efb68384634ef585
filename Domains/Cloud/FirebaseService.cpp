#include "Domains/Cloud/FirebaseService.h"
#include "engine/core/ProtectedFile.h"

using Values = ICloud::Texts;

static ProtectedFile LastValues() { return ProtectedFile("cloud-values"); }

static bool IsLast(const std::string& values) { // checking is much faster than writing
    bool same = false;
    LastValues().Read([&](const std::string& last) { same = last == values; });
    return same;
}

Task<bool> FirebaseService::Fetch() {
    auto fetch = [](std::shared_ptr<CloudSession> session) {
        Values values;
        auto answer = session->Cloud().LoadValues(values);
        if (answer == ICloud::Answer::Failed) return false;
        if (auto bytes = ToBytes(values); !IsLast(bytes)) LastValues().Write(bytes);
        return true;
    };
    co_return co_await OnWorkers(&_account->Thread, fetch, _account->Session);
}

// Values that arrive later take effect at the next start, because the configuration is read only once.
Task<> FirebaseService::Prepare(Progress) {
    auto fetch = Fetch();
    bool inTime = co_await _account->InTime([fetch] { return fetch.Done(); });
    LastValues().Read([&](const std::string& bytes) { _values->Replace(FromBytes<Values>(bytes)); });
    if (!inTime || !co_await fetch) throw std::runtime_error("Remote Config params failed to update");
}
