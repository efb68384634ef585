#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "engine/sound/SoundPlayer.h"

// Silences the whole game while the phone rings or the window is hidden.
class MonoAudioService : public Service, public IApplicationPauseHandler, public IApplicationRestartHandler {
public:
    void Start() override { _applicationLifeCycleService->RegisterHandler(this); }
    void OnPauseChanged(bool pauseStatus) override { _sounds->Pause(pauseStatus); }
    void Restart() override { _sounds->Pause(false); }

private:
    Inject<SoundPlayer> _sounds;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};
