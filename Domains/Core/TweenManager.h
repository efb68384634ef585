/*
 * Declares the register of running movements by key.
 */
#pragma once
#include "Domains/Data/Core/ITweenManager.h"

class TweenManager : public Service, public ITweenManager {
public:
    void RegisterTween(const TweenKey& key, Running tween) override;
    void RegisterDelayedCall(const TweenKey& key, float delay, std::function<void()> onComplete) override;
    void UnregisterTween(const TweenKey& key, const Running& tween) override;
    bool IsKeyRegistered(const TweenKey& key) const override;
    void KillTweensFor(const TweenKey& key, bool complete) override;
    void ClearAllTweens() override;

private:
    // A vector of pairs, not a map, because a key may occur more than once. Entries stay in order
    // of registration, and KillTweensFor ends them in that order.
    std::vector<std::pair<TweenKey, Running>> _tweens; // may contain ended ones until the next is added
};
