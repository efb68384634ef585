#pragma once
#include "Domains/Data/Sound/IClickSound.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Button.h"

// The soft click of all buttons.
class ClickSounds : public Service {
public:
    void Start() override { Listen(Button::AnyClicked, &ClickSounds::OnClick); }

private:
    void OnClick(Ref<Button> button) {
        if (!button || !button->GetObject().Get<IClickSound>()) SfxManager::PlayClip("tap");
    }
};
