#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "engine/sound/SoundPlayer.h"

// The game's ear: closed while the phone rings or the window is hidden, open otherwise, whatever scene is shown.
class MonoAudioService : public Service, public IApplicationPauseHandler, public IApplicationRestartHandler {
public:
    void Start() override { _applicationLifeCycleService->RegisterHandler(this); }
    void OnPauseChanged(bool pauseStatus) override { _sounds->Pause(pauseStatus); }
    void Restart() override { _sounds->Pause(false); }

private:
    Inject<SoundPlayer> _sounds;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};
