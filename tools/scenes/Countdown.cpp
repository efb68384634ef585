// A plain scene to watch time pass: a song that only plays while the game is open, and a parcel that always travels on.
// Both continue after a restart.
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Player/IPersistentDataManager.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

struct CountdownSaveData {
    Shared<TimerData> Song, Parcel;
    int32_t Arrived = 0; // parcels
    FIELDS(Song, Parcel, Arrived)
};

namespace {

class Countdown : public Component, public IApplicationPauseHandler, public IApplicationQuitHandler {
    void Created() override {
        if (auto saved = LoadRecordFrom<CountdownSaveData>(*_files, Location)) _saved = std::move(*saved);
        _lifeCycle->RegisterHandler(this);
        Listen(_order->Clicked, &Countdown::Order);
        GoOn(_saved.Song);
        GoOn(_saved.Parcel);
    }
    // The time since the last run counts like any other pause.
    void GoOn(Shared<TimerData>& saved) {
        if (!saved) return;
        if (saved->State == TimerState::Running) saved->State = TimerState::Inactive;
        auto timer = _timers->RegisterTimer(saved);
        Listen(timer->OnComplete, [this, id = timer->Id] { Ended(id); });
        _timers->ResumeTimer(timer->Id);
    }

    void Order() {
        for (auto* id : {"song", "parcel"}) _timers->CancelTimer(id);
        _saved.Song = std::shared_ptr<TimerData>(_timers->CreateSimpleTimer("song", Minutes * 60));
        _saved.Parcel = std::shared_ptr<TimerData>(_timers->CreateDateTimer("parcel", Minutes * 60));
        GoOn(_saved.Song);
        GoOn(_saved.Parcel);
        Save();
    }
    void Ended(const std::string& id) {
        _saved.Arrived += id == "parcel";
        Save();
    }
    void Save() { _files->SaveToAsync(Location, ToBytes(_saved)).Forget(); }
    void OnPauseChanged(bool) override { Save(); }
    void OnQuitting() override { _files->SaveToAsyncOnExit(Location, ToBytes(_saved)); }

    void Update(float) override {
        auto left = [](const Shared<TimerData>& timer) {
            return timer ? TimeUtils::FormatSecondsToTimeString(timer->SecondsLeft) : "-";
        };
        _song->SetText("Song " + left(_saved.Song));
        _parcel->SetText("Parcel " + left(_saved.Parcel));
        _arrived->SetText("Arrived " + std::to_string(_saved.Arrived));
    }

    static constexpr const char* Location = "countdown";
    static constexpr float Minutes = 5;
    Inject<IApplicationLifeCycleService> _lifeCycle;
    Inject<IPersistentDataManager> _files;
    Inject<ITimerService> _timers;
    CountdownSaveData _saved;
    Ref<Label> _song, _parcel, _arrived;
    Ref<Button> _order;
    DESIGN(Component, _song, _parcel, _arrived, _order)
};
COMPONENT(Countdown)

} // namespace
