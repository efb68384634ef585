// Somebody who plays to serve the clients, through the screen like any player.
#include "Domains/Data/Items/Grid/SpawningGridItem.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "engine/core/Format.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Scenes.h"
#include "tools/play/Commands.h"

namespace {

class ServingPlayer {
public:
    ServingPlayer(int32_t episode, size_t tasks) : _episode(episode), _count(tasks) {}

    bool operator()(float seconds) {
        if (_tasks->CurrentEpisodeId() >= _episode && _tasks->CompletedTasks().size() >= _count) return true;
        if (seconds > 900)
            throw PlayFault(Format("after %d s it is still episode %d with %zu tasks done", int(seconds),
                                   int(_tasks->CurrentEpisodeId()), _tasks->CompletedTasks().size()));
        if (Pointer::Down()) GoOn();
        else if (seconds >= _next) Begin();
        else return false;
        _next = seconds + 0.3f;
        return false;
    }

private:
    void GoOn() {
        if (Pointer::Position() == _to) Pointer::Release();
        else Pointer::Move(_to);
    }
    void Begin() {
        auto button = Scenes::Root()->Find("serve"); // of the first card: those who can be served come first
        if (button && button->ActiveInTree()) Pointer::Tap(button);
        else if (!Merge()) TapCase();
    }
    static bool IsFree(const GridItemPtr& item) { return item->TaskReadyStatus() == ItemTaskReadyStatus::NotReady; }
    bool Merge() {
        for (auto& item : _board->GetItems())
            for (auto& partner : _board->GetItemsMergeableWith(item))
                if (IsFree(item) && IsFree(partner)) {
                    Press(*item, *partner);
                    return true;
                }
        return false;
    }
    void TapCase() {
        for (auto& item : _board->GetItems())
            if (auto* giver = dynamic_cast<SpawningGridItem*>(item.get()); giver && giver->AvailableSpawnCount() > 0)
                return Press(*item, *item);
    }
    void Press(const BaseGridItem& item, const BaseGridItem& target) {
        _to = _view->GetAdjustedWorldPosition(target.Coordinates);
        Pointer::Move(_view->GetAdjustedWorldPosition(item.Coordinates));
        Pointer::Press(Pointer::Position());
    }

    int32_t _episode;
    size_t _count;
    float _next = 0;
    Vec2 _to;
    Inject<ITasksDataProvider> _tasks;
    Inject<IGridDataProvider> _board;
    Inject<IGridViewDataProvider> _view;
};

PlayCommand serve("serve", "EPISODE [N]: merges, taps cases and serves clients until N tasks of that episode are done",
                  [](PlayCall& call) {
                      auto episode = int32_t(call.Number());
                      return PlayStep(ServingPlayer(episode, size_t(call.Number(0))));
                  });

} // namespace
