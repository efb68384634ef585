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

// From the board to the studio and back, again and again. The first trips still fill caches; from then on each has to
// leave the game as it found it.
class Trips {
public:
    explicit Trips(int count) : _count(count), _warmUp(std::max(count / 5, 3)) {}
    bool GoOn(float now) {
        if (now - _since < Stay) return false;
        _since = now;
        if (Scenes::Current() == SceneTypeExtensions::GetSceneName(SceneType::LobbyScene))
            return UiEventsObserver::FireEvent(UIEvents::UiGoToBoard), false;
        if (_done == _warmUp) _before = MemoryInUse(), _objectsBefore = Objects();
        if (_done == _count) return Judge(), true;
        ++_done;
        UiEventsObserver::FireEvent(UIEvents::UiGoToLobby);
        return false;
    }

private:
    static constexpr float Stay = 1.5f; // seconds in each place, the veil included
    static constexpr int AtMost = 256;  // KB: a buffer may still grow

    static size_t Objects() { return World::Root().All<Component>().size(); }
    void Judge() const {
        int left = (int(MemoryInUse()) - int(_before)) / 1024;
        std::cout << Format("%d trips left %d KB behind, and %zu components where there were %zu\n", _count - _warmUp,
                            left, Objects(), _objectsBefore);
        if (left > AtMost) throw PlayFault("trips leave memory behind");
        if (Objects() > _objectsBefore) throw PlayFault("trips leave objects behind");
    }

    int _count, _warmUp, _done = 0;
    float _since = -Stay;
    size_t _before = 0, _objectsBefore = 0;
};

PlayCommand trips("trips", "COUNT: from the board to the studio and back, and nothing may be left behind",
                  [](PlayCall& call) -> PlayStep {
                      return [trips = std::make_shared<Trips>(int(call.Number()))](float seconds) {
                          return trips->GoOn(seconds);
                      };
                  });

} // namespace
