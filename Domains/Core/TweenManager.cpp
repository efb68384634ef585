/*
 * Keeps running movements and delayed calls under keys, so that they can be found and ended
 * together. One key may have several entries. Ended entries are dropped at the next registration,
 * so lookups must also ask whether an entry is active.
 */
#include "Domains/Core/TweenManager.h"

void TweenManager::RegisterTween(const TweenKey& key, Running tween) {
    std::erase_if(_tweens, [](auto& entry) { return !entry.second.Active(); });
    if (tween.Active()) _tweens.emplace_back(key, std::move(tween));
}

void TweenManager::RegisterDelayedCall(const TweenKey& key, float delay, std::function<void()> onComplete) {
    // Calls under a name belong to the manager, others to the object of the key. Without an owner
    // nothing is scheduled.
    Owner* owner = key.IsName() ? this : key.Of();
    if (owner) RegisterTween(key, owner->After(RealSeconds(delay), std::move(onComplete)));
}

void TweenManager::UnregisterTween(const TweenKey& key, const Running& tween) {
    std::erase(_tweens, std::pair(key, tween));
}

bool TweenManager::IsKeyRegistered(const TweenKey& key) const {
    return std::ranges::any_of(_tweens, [&](auto& entry) { return entry.first == key && entry.second.Active(); });
}

void TweenManager::KillTweensFor(const TweenKey& key, bool complete) {
    std::vector<Running> killed; // ending a movement may start others
    std::erase_if(_tweens, [&](auto& entry) {
        bool found = entry.first == key;
        if (found) killed.push_back(entry.second);
        return found;
    });
    for (auto& tween : killed) complete ? tween.Finish() : tween.Stop();
}

void TweenManager::ClearAllTweens() {
    // The list is emptied first, so the loop isn't disturbed if stopping registers new entries.
    for (auto& entry : std::exchange(_tweens, {})) entry.second.Stop();
}
