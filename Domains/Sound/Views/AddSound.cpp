#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Sound/MonoAudioService.h"
#include "Domains/Sound/Views/ClickSounds.h"

void AddSound(Services& services) {
    services.Add<MusicManager>();
    services.Add<SfxManager>();
    services.Add<MonoAudioService>();
    services.Add<ClickSounds>();
}
