#include "Domains/Data/Scene/SceneTypeExtensions.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/core/Format.h"
#include "engine/scene/Scenes.h"
#include "tools/play/Commands.h"
#include <iostream>
#include <malloc.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace {

size_t MemoryInUse() {
#if __has_feature(address_sanitizer)
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

// The least memory and components over many visits to the board. Single visits differ, because lists grow and shrink.
struct Least {
    size_t Memory = SIZE_MAX, Components = SIZE_MAX;
    void Look() {
        Memory = std::min(Memory, MemoryInUse());
        Components = std::min(Components, World::Root().All<Component>().size());
    }
};

// Goes from the board to the studio and back many times. The first trips don't count, because they fill caches. Of the
// others, the later half must not need more than the earlier half.
class Trips {
public:
    Trips(int count, int limit) : _count(count), _limit(limit) {}
    bool GoOn(float now) {
        if (now - _since < Stay) return false;
        _since = now;
        if (Scenes::Current() == SceneTypeExtensions::GetSceneName(SceneType::LobbyScene)) {
            UiEventsObserver::FireEvent(UIEvents::UiGoToBoard);
            return false;
        }
        if (_done > _count / 5) (_done <= _count * 3 / 5 ? _earlier : _later).Look();
        if (_done++ == _count) {
            Judge();
            return true;
        }
        UiEventsObserver::FireEvent(UIEvents::UiGoToLobby);
        return false;
    }

private:
    static constexpr float Stay = 1.5f; // seconds in each scene, including the fading

    void Judge() const {
        int left = (int(_later.Memory) - int(_earlier.Memory)) / 1024;
        std::cout << Format("%d trips left %d KB behind, and %zu components where there were %zu\n", _count, left,
                            _later.Components, _earlier.Components);
        if (left > _limit) throw PlayFault("trips leave memory behind");
        if (_later.Components > _earlier.Components) throw PlayFault("trips leave objects behind");
    }

    int _count, _limit, _done = 0;
    float _since = -Stay;
    Least _earlier, _later;
};

PlayCommand trips("trips", "COUNT KB: from the board to the studio and back; no more than that may be left behind",
                  [](PlayCall& call) -> PlayStep {
                      int count = int(call.Number()), limit = int(call.Number());
                      return [trips = std::make_shared<Trips>(count, limit)](float seconds) {
                          return trips->GoOn(seconds);
                      };
                  });

} // namespace
