// Plays the board without a plan, but touches things, not random places.
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Items/Storage/IStorageController.h"
#include "engine/scene/Object.h"
#include "engine/scene/Pointer.h"
#include "tools/play/Commands.h"

namespace {

// A touch glides from _from to _to while _holds is true. _since has two meanings: during a touch
// it is the start time, and between touches it is the earliest time for the next one.
class BoardPlayer {
public:
    BoardPlayer(float duration, uint32_t seed) : _duration(duration), _random(seed) {}

    // Returns true once the duration is over, but checks this only while nothing is held. A touch
    // that began just before the end is therefore still finished and released.
    bool operator()(float seconds) {
        if (_holds) {
            float k = (seconds - _since) / _touchSeconds;
            Pointer::Move(Mix(_from, _to, std::min(k, 1.f)));
            if (k < 1) return false;
            Pointer::Release();
            _holds = false;
            _since = seconds + _random.Range(0.f, 0.4f);
            return false;
        }
        if (seconds >= _duration) return true;
        if (seconds >= _since) Touch(seconds);
        return false;
    }

private:
    void Touch(float seconds) {
        auto items = _board->GetItems();
        if (items.empty() || !Services::All<IGridViewDataProvider>().size()) return;
        auto& item = items[size_t(_random.Next(int(items.size())))];
        auto partners = _board->GetItemsMergeableWith(item);
        // One roll decides everything. With a merge partner, 0 to 5 drags to it; without one, 0 to
        // 2 drags to a random cell. A 9 goes to a storage door if there is one. The remaining
        // rolls are taps.
        int dice = _random.Next(10);
        Int2 to = item->Coordinates; // a tap
        if (!partners.empty() && dice < 6) to = partners.front()->Coordinates;
        else if (dice < 3) to = {_random.Next(IGridDataProvider::Width), _random.Next(IGridDataProvider::Height)};
        _from = _view->GetAdjustedWorldPosition(item->Coordinates);
        _to = _view->GetAdjustedWorldPosition(to);
        for (auto* door : Services::All<IStorageDoor>()) // sometimes a thing goes into the wardrobe
            if (dice == 9) _to = dynamic_cast<Component&>(*door).GetObject().WorldPosition();
        // A drag to the door leaves "to" on the thing's own cell, so it is as short as a tap. The
        // value must stay above zero, because the glide divides by it.
        _touchSeconds = to == item->Coordinates ? 0.05f : _random.Range(0.05f, 0.4f);
        _since = seconds;
        _holds = true;
        Pointer::Move(_from);
        Pointer::Press(_from);
    }

    float _duration, _since = 0, _touchSeconds = 0;
    Random _random;
    bool _holds = false;
    Vec2 _from, _to;
    Inject<IGridDataProvider> _board;
    Inject<IGridViewDataProvider> _view;
};

PlayCommand player("player", "SECONDS [SEED]: merges, moves and taps the things on the board", [](PlayCall& call) {
    float duration = call.Number();
    return PlayStep(BoardPlayer(duration, uint32_t(call.Number(1))));
});

} // namespace
