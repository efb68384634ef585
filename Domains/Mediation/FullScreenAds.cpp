/*
 * Silences music and effects while an ad covers the game, and afterwards turns each back on only
 * if it is active in its manager.
 */
#include "Domains/Mediation/FullScreenAds.h"
#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/SfxManager.h"

void FullScreenAds::SetShowing(bool showing) {
    // A display that fails reports false without a true before it, and then the sound is left
    // alone.
    if (std::exchange(_isShowing, showing) == showing) return;
    if (auto music = MusicManager::Instance()) music->ToggleAudioSource(!showing && MusicManager::Active());
    if (auto effects = SfxManager::Instance()) effects->ToggleAudioSource(!showing && SfxManager::Active());
    if (showing) SfxManager::StopAllSoundFX();
}
