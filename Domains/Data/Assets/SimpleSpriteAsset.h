#pragma once
#include "Domains/Data/Core/Guid.h"
#include "Domains/Data/Core/ObjectPool.h"
#include "engine/scene/Widgets/Image.h"

// A picture that flies across the screen, for example a reward. A pool reuses these objects.
class SimpleSpriteAsset : public Image, public IPoolItem {
public:
    std::string Id() const override { return _id; }
    void Setup(const Sprite* sprite) { SetPicture(sprite); }
    void OnFetchFromPool() override { Rest(1, {}); }
    void OnReturnToPool() override { // forgets everything about the last flight
        GetObject().StopTweens();
        Rest(0, {0, 0, 0, 0});
        SetPicture(nullptr);
    }

private:
    void Rest(float scale, Color tint) {
        GetObject().SetPosition({});
        GetObject().SetRotation(0);
        GetObject().SetScale(scale);
        SetTint(tint);
    }
    std::string _id = NewGuid();
};
