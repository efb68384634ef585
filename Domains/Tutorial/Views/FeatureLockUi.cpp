/*
 * Shows a feature as locked or open and plays the change between the two. A feature opens when its
 * episode is reached and its lessons are done. Start() sets the first state and, if that is
 * locked, listens for new episodes and completed lessons; both lead to VerifyLockStateForEpisode,
 * which starts the unlock sequence. The simple version switches objects at once, while
 * FeatureLockUi animates the lock first. OnUnLocked() is called after the switch in both.
 */
#include "Domains/Data/Widgets/FeatureLockUi.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Motions.h"

// ---- what is locked

bool SimpleFeatureLockUi::IsLockedWithEpisode(int32_t episode) const {
    return !_ftueDataProvider->IsFeatureActive(_featureType, episode) || !DidCompleteAnyDependencies();
}

bool SimpleFeatureLockUi::AreCompleted(const std::vector<std::string>& keys) const {
    return std::ranges::all_of(keys, [&](auto& key) { return _ftueDataProvider->IsCompletedKey(key); });
}

bool SimpleFeatureLockUi::DidCompleteAnyDependencies() const {
    // An empty list counts as completed. So a feature without dependencies waits just for its
    // episode, and the alternative list must be tested for emptiness, or it would open every
    // feature that has none.
    return AreCompleted(_ftueDependencies) || (!_altFtueDependencies.empty() && AreCompleted(_altFtueDependencies));
}

// Players can always fetch what they have stored, and read their sketchbooks once all of them are finished.
bool FeatureLockUi::IsLockedWithEpisode(int32_t episode) const {
    // The release episode comes before the exceptions: stored items don't open the wardrobe early.
    if (!_ftueDataProvider->IsFeatureActive(FeatureType(), episode)) return true;
    if (FeatureType() == ::FeatureType::Wardrobe && _storageDataProvider->ItemsInStorage() > 0) return false;
    if (FeatureType() == ::FeatureType::Sketchbook && _sketchBookDataProvider->IsOutOfContent()) return false;
    return !DidCompleteAnyDependencies();
}

// ---- how a lock opens

void SimpleFeatureLockUi::Start() {
    UpdateUi(IsLocked());
    // An open feature isn't locked again here, so it needs no listeners.
    if (!IsLocked()) return;
    Listen(_tasksDataProvider->OnActiveEpisodeChanged,
           [this](int32_t episode) { VerifyLockStateForEpisode(episode, false); });
    Listen(_ftueDataProvider->OnFtueKeyCompleted, [this](const std::string& key) {
        if (std::ranges::count(_ftueDependencies, key) || std::ranges::count(_altFtueDependencies, key))
            VerifyLockStateForEpisode(_tasksDataProvider->CurrentEpisodeId(), true);
    });
}

void SimpleFeatureLockUi::VerifyLockStateForEpisode(int32_t episode, bool immediately) {
    // The objects themselves tell whether the lock still shows. Once they are switched, later
    // events end here.
    if (!ShowsLock() || IsLockedWithEpisode(episode)) return;
    // Drops an unlock that is still waiting. If a lesson is completed during the delay, the lock
    // opens at once and the delayed start doesn't follow.
    _opening.Stop();
    if (immediately) StartUnlockSequence();
    else _opening = After(RealSeconds(_unlockDelay), [this] { StartUnlockSequence(); });
}

bool SimpleFeatureLockUi::ShowsLock() const {
    return std::ranges::any_of(_lockedObjects, [](auto& object) { return object->Active(); });
}

void SimpleFeatureLockUi::UpdateUi(bool locked) {
    for (auto& object : _unlockedObjects) object->SetActive(!locked);
    for (auto& object : _lockedObjects) object->SetActive(locked);
}

void SimpleFeatureLockUi::StartUnlockSequence() {
    UpdateUi(false);
    OnUnLocked();
}

void FeatureLockUi::UpdateUi(bool locked) {
    SimpleFeatureLockUi::UpdateUi(locked);
    _lockContainer->SetActive(locked);
    if (!locked) return;
    auto episode = _ftueDataProvider->GetEpisodeReleaseForFeature(FeatureType());
    _episodeText->SetText("Ep." + (episode ? std::to_string(*episode) : ""));
    // The unlock sequence squeezes the bar to zero width and swaps the icons, so showing the lock
    // has to undo both.
    _lockBar->SetScale(1);
    _lockBar->SetActive(true);
    _lockIcon->SetActive(true);
    _unlockIcon->SetActive(false);
}

void FeatureLockUi::StartUnlockSequence() {
    // The locked objects stay active until the sequence ends, so another event can get this far
    // while it plays.
    if (_sequence.Active()) return;
    _button->SetInteractable(false);
    _episodeText->SetText("");
    auto opens = [this] {
        _lockBar->SetActive(false);
        _lockIcon->SetActive(false);
        _unlockIcon->SetActive(true);
    };
    // Bar and icons move for 0.5 seconds, then the open icon replaces the closed one. It grows and
    // fades from 1 to 1.4, and after that the feature is switched, celebrated and its button
    // released.
    _sequence = Play(Tween()
                         .At(0, ScaleTo(_lockBar, {0, 1}, 0.5f).Ease(Ease::InSine))
                         .At(0, MoveToX(_lockIcon, 0, 0.5f).Ease(Ease::InSine))
                         .At(0, MoveToX(_unlockIcon, 0, 0.5f).Ease(Ease::InSine))
                         .CallAt(0.5f, opens)
                         .At(1, ScaleTo(_unlockIcon, 1.3f, 0.4f).Ease(Ease::OutSine))
                         .At(1, FadeTo(_unlockIcon, 0, 0.4f).Ease(Ease::OutSine))
                         .OnDone([this] {
                             UpdateUi(false);
                             Celebrate();
                             _button->SetInteractable(true);
                             OnUnLocked();
                         }));
}

void FeatureLockUi::Celebrate() {
    SfxManager::PlayClip("upgrade");
    for (auto& object : _unlockedObjects) {
        Play(Motion("pop", object));
        Instantiate("particles/merged", &_button->GetObject())->SetPosition(object->Position());
    }
}

void FeatureLockUi::BounceLock() {
    // The sequence moves the same icon, so the lock doesn't bounce while it plays.
    if (!_sequence.Active()) Play(PunchScale(_lockIcon, 0.31f, 0.5f, 10, 0.35f));
}

COMPONENT(SimpleFeatureLockUi)
COMPONENT(FeatureLockUi)
